using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

public sealed partial class RoadBuilder
{
    const float DeckThickness = 0.9f;
    /// <summary>Samples between two pillars.</summary>
    const int Spacing = 6;

    /// <summary>The deck below the road, its edges and pillars down to the land.</summary>
    void Bridge(int from, int to, in RoadSample a, in RoadSample b)
    {
        Use("Concrete");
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
        for (var i = from; i < to; i++)
            if (i % Spacing == 0) Pillars(line[i]);
    }

    void Pillars(in RoadSample at)
    {
        var land = terrain.HeightAt(at.Position.X, at.Position.Z) - 1f;
        var height = at.Position.Y - DeckThickness - land;
        if (height < 1.5f) return;
        foreach (var side in (float[])[-0.3f, 0.3f])
            look.Box((at.Position + at.Right * side * at.Width) with { Y = land + height / 2f }, new(1.3f, height, 1.3f));
    }

    /// <summary>Painted stacks of tyres, all of one mesh.</summary>
    void PlaceTyres()
    {
        const float diameter = TyreStack.Radius * 2f, fromVerge = VergeWidth * 0.5f;
        foreach (var sign in (float[])[-1f, 1f])
        {
            var next = 0f;
            foreach (var sample in line.Samples)
            {
                if (BarrierOf(sample, sign) != RoadBarrier.Tyres) { next = sample.Distance; continue; }
                for (; next < sample.Distance + line.SampleLength; next += diameter)
                {
                    var beside = sign * (sample.EdgeWithKerb(sign) + fromVerge);
                    var place = sample.At(beside) + sample.Forward * (next - sample.Distance);
                    place.Y = terrain.SurfaceAt(sample, beside, place) - 0.02f;
                    ((int)(next / diameter / 4f) % 2 == 0 ? TyreStack.Red : TyreStack.White).Place(parent, place);
                }
            }
        }
    }
}
