using System.Numerics;

namespace ZarnWorld;

/// <remarks>What is painted on the carriageways.</remarks>
public sealed partial class StreetBuilder
{
    const float Line = 0.14f;

    void Paint(int street, Vector2 from, Vector2 to, Vector2 way)
    {
        var (kind, length) = (net.Streets[street].Kind, Vector2.Distance(from, to));
        if (kind == StreetKind.Lane) return;
        var (isFrom, isTo) = (net.HasCrossing(net.Streets[street].From), net.HasCrossing(net.Streets[street].To));
        if (kind.IsMotorway)
        {
            foreach (var aside in (float[])[-kind.Half + 0.4f, kind.Half - 0.4f, -0.25f, 0.25f]) Along(0f, length, aside);
            foreach (var aside in (float[])[-kind.Half / 2f, kind.Half / 2f]) Dashes(0f, length, aside, 4f, 12f);
            return;
        }
        var (begin, end) = (isFrom ? 6f : 0f, length - (isTo ? 6f : 0f));
        if (kind == StreetKind.Avenue)
        {
            foreach (var aside in (float[])[-0.16f, 0.16f]) Along(begin, end, aside);
            foreach (var aside in (float[])[-kind.Half / 2f + 0.6f, kind.Half / 2f - 0.6f]) Dashes(begin, end, aside, 3f, 8f);
        }
        else Dashes(begin, end, 0f, 3f, 7f);
        if (isFrom) Crossing(from, way, kind);
        if (isTo) Crossing(to, -way, kind);

        void Along(float begin, float end, float aside)
        {
            foreach (var piece in PiecesOf(from, to))
            {
                var (a, b) = (MathF.Max(begin, Vector2.Distance(from, piece.From)), MathF.Min(end, Vector2.Distance(from, piece.To)));
                if (b > a) Mark(from + way * a, from + way * b, way, aside, Line);
            }
        }

        void Dashes(float begin, float end, float aside, float dash, float apart)
        {
            for (var at = begin + 1f; at + dash < end; at += apart) Mark(from + way * at, from + way * (at + dash), way, aside, Line);
        }
    }

    /// <summary>Where people walk over, and the line before it for those who come.</summary>
    void Crossing(Vector2 end, Vector2 way, StreetKind kind)
    {
        const float stripe = 0.5f, apart = 1f;
        for (var aside = -kind.Half + 0.8f; aside < kind.Half - 0.4f; aside += apart)
            Mark(end + way * 0.4f, end + way * 3.2f, way, aside, stripe);
        Mark(end + way * 4.3f, end + way * 4.7f, way, kind.Half / 2f, kind.Half - 0.5f);
    }

    /// <param name="aside">Of its middle, to the left of the way.</param>
    void Mark(Vector2 a, Vector2 b, Vector2 way, float aside, float width)
    {
        var mesh = At((a + b) / 2f).Near.Slot("Road");
        mesh.Color = White;
        var (left, right) = (StreetNet.LeftOf(way) * (aside + width / 2f), StreetNet.LeftOf(way) * (aside - width / 2f));
        Span<int> corners = [Vertex(mesh, a + left, Painted), Vertex(mesh, b + left, Painted), Vertex(mesh, b + right, Painted),
            Vertex(mesh, a + right, Painted)];
        mesh.Quad(corners[0], corners[1], corners[2], corners[3]);
    }
}
