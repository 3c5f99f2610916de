using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

public sealed partial class RoadBuilder
{
    const float DeckThickness = 0.9f, TunnelHeight = 5.6f, TunnelWall = 0.7f;
    /// <summary>Samples between two pillars or lamps.</summary>
    const int Spacing = 6;

    /// <summary>The deck below the road, its edges and pillars down to the land.</summary>
    void Bridge(int index, in RoadSample a, in RoadSample b)
    {
        look.Slot("Concrete");
        look.Color = Color.White;
        var (wideA, wideB) = (a.Width / 2f + KerbWidth + WallThickness * 1.5f, b.Width / 2f + KerbWidth + WallThickness * 1.5f);
        look.Face(a.At(wideA, -DeckThickness), b.At(wideB, -DeckThickness), b.At(-wideB, -DeckThickness), a.At(-wideA, -DeckThickness));
        foreach (var sign in (float[])[-1f, 1f])
        {
            // The strip between asphalt and wall.
            Vector3 p = a.At(sign * a.Width / 2f), q = b.At(sign * b.Width / 2f), r = b.At(sign * wideB), t = a.At(sign * wideA);
            Flat(sign, p, q, r, t);
            TouchSide(Ground.Concrete, sign, p, q, r, t);
            Flat(sign, t, r, b.At(sign * wideB, -DeckThickness), a.At(sign * wideA, -DeckThickness));
        }
        if (index % Spacing != 0) return;
        var land = terrain.HeightAt(a.Position.X, a.Position.Z) - 1f;
        var height = a.Position.Y - DeckThickness - land;
        if (height < 1.5f) return;
        foreach (var side in (float[])[-0.3f, 0.3f])
            look.Box((a.Position + a.Right * side * a.Width) with { Y = land + height / 2f }, new(1.3f, height, 1.3f));
    }

    /// <summary>A concrete box under a bank of grass, with a strip of lamps along its roof.</summary>
    void Tunnel(int index, in RoadSample a, in RoadSample b)
    {
        var (insideA, insideB) = (a.Width / 2f + KerbWidth, b.Width / 2f + KerbWidth);
        look.Color = Color.White;
        foreach (var sign in (float[])[-1f, 1f])
        {
            look.Slot("Concrete");
            Vector3 p = a.At(sign * a.Width / 2f), q = b.At(sign * b.Width / 2f), r = b.At(sign * insideB), t = a.At(sign * insideA);
            Flat(sign, p, q, r, t);
            TouchSide(Ground.Concrete, sign, p, q, r, t);
            Flat(sign, t, r, b.At(sign * insideB, TunnelHeight), a.At(sign * insideA, TunnelHeight));
            TouchSide(Ground.Default, sign, t, r, b.At(sign * insideB, TunnelHeight), a.At(sign * insideA, TunnelHeight));
            look.Slot("Grass");
            VergeQuad(sign, a.At(sign * insideA, TunnelHeight + TunnelWall), b.At(sign * insideB, TunnelHeight + TunnelWall), Bank(b, sign, insideB), Bank(a, sign, insideA));
        }
        look.Slot("Concrete");
        look.Face(a.At(-insideA, TunnelHeight), a.At(insideA, TunnelHeight), b.At(insideB, TunnelHeight), b.At(-insideB, TunnelHeight));
        look.Slot("Grass");
        look.Face(a.At(-insideA, TunnelHeight + TunnelWall), b.At(-insideB, TunnelHeight + TunnelWall), b.At(insideB, TunnelHeight + TunnelWall), a.At(insideA, TunnelHeight + TunnelWall));
        if (index % 2 == 0)
        {
            look.Slot("Lamp");
            foreach (var side in (float[])[-0.28f, 0.28f]) Beam(a.At(side * a.Width, TunnelHeight - 0.12f), Vector3.Lerp(a.At(side * a.Width, TunnelHeight - 0.12f), b.At(side * b.Width, TunnelHeight - 0.12f), 0.8f), 0f, 0.12f, 0.35f);
        }
        if (line[index - 1].Design.Cover != RoadCover.Tunnel) Portal(a, insideA, -1f);
        if (b.Design.Cover != RoadCover.Tunnel) Portal(b, insideB, 1f);

        Vector3 Bank(in RoadSample s, float sign, float inside)
        {
            var foot = s.At(sign * (inside + TunnelHeight * 1.7f));
            return foot with { Y = terrain.HeightAt(foot.X, foot.Z) - 0.5f };
        }
    }

    /// <summary>The wall around the mouth, with wings that follow the bank down.</summary>
    void Portal(in RoadSample at, float inside, float facing)
    {
        look.Slot("Concrete");
        look.Color = Color.White;
        var (top, rim) = (TunnelHeight + TunnelWall + 0.5f, inside + 0.8f);
        var wing = inside + TunnelHeight * 1.7f;
        void Face(params ReadOnlySpan<Vector3> corners)
        {
            if (facing < 0f) { look.Face(corners); return; }
            var turned = corners.ToArray();
            Array.Reverse(turned);
            look.Face(turned);
        }
        Face(at.At(-rim, TunnelHeight), at.At(-rim, top), at.At(rim, top), at.At(rim, TunnelHeight));
        Face(at.At(-rim, -1f), at.At(-rim, TunnelHeight), at.At(-inside, TunnelHeight), at.At(-inside, -1f));
        Face(at.At(inside, -1f), at.At(inside, TunnelHeight), at.At(rim, TunnelHeight), at.At(rim, -1f));
        Face(at.At(-wing, -1f), at.At(-wing, 0.3f), at.At(-rim, top), at.At(-rim, -1f));
        Face(at.At(rim, -1f), at.At(rim, top), at.At(wing, 0.3f), at.At(wing, -1f));
    }

    /// <summary>Painted stacks of tyres, all of one mesh.</summary>
    void PlaceTyres()
    {
        const float diameter = 0.66f;
        foreach (var isRight in (bool[])[false, true])
        {
            var next = 0f;
            foreach (var sample in line.Samples)
            {
                if ((isRight ? sample.Design.RightBarrier : sample.Design.LeftBarrier) != RoadBarrier.Tyres || sample.Design.Cover != RoadCover.None) { next = sample.Distance; continue; }
                for (; next < sample.Distance + 3f; next += diameter)
                {
                    var beside = (isRight ? 1f : -1f) * (sample.Width / 2f + KerbWidth + VergeWidth * 0.55f);
                    var place = sample.At(beside) + sample.Forward * (next - sample.Distance);
                    var stack = TyreStack.Place(parent, place with { Y = terrain.HeightAt(place.X, place.Z) + Terrain.RoomAt(VergeWidth * 0.55f) * 0.6f }, (int)(next / diameter / 4f) % 2 == 0);
                    stack.IsStatic = true;
                }
            }
        }
    }
}
