using System.Numerics;

namespace ZarnWorld;

/// <remarks>How a street ends at its sides: in the land, at a barrier, or in a wall above the water.</remarks>
public sealed partial class StreetBuilder
{
    /// <summary>Where a pavement ends, its edge goes down into the land so far beyond.</summary>
    const float EdgeWidth = 0.5f, EdgeDepth = 0.5f;
    /// <summary>Land that lies so much lower, metres, is a drop.</summary>
    const float Drop = 1.3f;
    const float DeckDepth = 1.5f, WallDepth = 6f;
    const float RailHeight = 0.95f, QuayHeight = 0.42f, Thickness = 0.36f;

    static readonly Color Wall = new(0.78f, 0.76f, 0.72f), Rail = new(0.9f, 0.9f, 0.88f);

    void End(Piece piece, Vector2 a, Vector2 b, Vector2 asideA, Vector2 asideB, bool isMotorway, bool isBridge)
    {
        var (middle, aside) = ((a + b) / 2f, Vector2.Normalize(asideA + asideB));
        var isDrop = isBridge || level(middle) - ground(middle + aside * 1.5f) > Drop;
        var up = isMotorway ? 0f : KerbHeight;
        if (!isDrop)
        {
            piece.Near.Slot("Concrete").Color = Flags * 0.8f;
            Strip(piece.Near, a + asideA * EdgeWidth, b + asideB * EdgeWidth, -EdgeDepth, a, b, up,
                Vector3.Normalize(Level(aside) + Vector3.UnitY));
            if (!isMotorway) return;
        }
        var (top, bottom) = (isMotorway || isBridge ? RailHeight : QuayHeight, isBridge ? -DeckDepth : isDrop ? -WallDepth : -0.2f);
        var (farA, farB) = (a + asideA * Thickness, b + asideB * Thickness);
        foreach (var mesh in (MeshBuilder[])[piece.Near, piece.Touch])
        {
            mesh.Slot(mesh == piece.Near ? "Concrete" : "Road").Color = Rail;
            Strip(mesh, a, b, top, a, b, up - 0.05f, Level(-aside));
            Strip(mesh, farA, farB, top, a, b, top, Vector3.UnitY);
            mesh.Color = Wall;
            Strip(mesh, farA, farB, bottom, farA, farB, top, Level(aside));
        }
        if (!isDrop) return;
        piece.Far.Color = Wall * 0.7f;
        Strip(piece.Far, farA, farB, bottom, farA, farB, top, Level(aside));
    }

    /// <summary>What one sees of a bridge from the water.</summary>
    void Underside(Piece piece, Vector2 a, Vector2 b, Vector2 half)
    {
        piece.Near.Slot("Concrete").Color = Wall * 0.7f;
        Strip(piece.Near, a - half, b - half, -DeckDepth, a + half, b + half, -DeckDepth, -Vector3.UnitY);
    }
}
