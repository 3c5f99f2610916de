using System.Numerics;

namespace ZarnWorld;

public sealed partial class RoadBuilder
{
    const float DeckThickness = 0.9f;

    /// <summary>Samples between two pillars.</summary>
    const int PillarSpacing = 6;

    /// <summary>Adds the deck below the road, its edges, and pillars down to the ground.</summary>
    void Bridge(int from, int to, in RoadSample a, in RoadSample b)
    {
        UseMaterial("Concrete");
        var (wideA, wideB) = (a.Width / 2f + CurbWidth + WallThickness * 1.5f, b.Width / 2f + CurbWidth + WallThickness * 1.5f);
        visibleMesh.Face(
            a.At(wideA, -DeckThickness),
            b.At(wideB, -DeckThickness),
            b.At(-wideB, -DeckThickness),
            a.At(-wideA, -DeckThickness)
        );
        foreach (var sign in (float[])[-1f, 1f])
        {
            // The strip between asphalt and wall.
            Vector3 p = a.At(sign * a.Width / 2f);
            Vector3 q = b.At(sign * b.Width / 2f);
            Vector3 r = b.At(sign * wideB);
            Vector3 t = a.At(sign * wideA);
            Flat(sign, p, q, r, t);
            AddSideCollider(Ground.Concrete, sign, p, q, r, t);
            Flat(sign, t, r, b.At(sign * wideB, -DeckThickness), a.At(sign * wideA, -DeckThickness));
        }
        for (var i = from; i < to; i++)
            if (i % PillarSpacing == 0)
                Pillars(line[i]);
    }

    void Pillars(in RoadSample at)
    {
        var land = terrain.HeightAt(at.Position.X, at.Position.Z) - 1f;
        var height = at.Position.Y - DeckThickness - land;
        if (height < 1.5f)
            return;
        foreach (var side in (float[])[-0.3f, 0.3f])
            visibleMesh.Box((at.Position + at.Right * side * at.Width) with { Y = land + height / 2f }, new(1.3f, height, 1.3f));
    }

    /// <summary>Places rows of painted tire stacks end to end.</summary>
    void PlaceTires()
    {
        const float fromVerge = VergeWidth * 0.5f;
        foreach (var sign in (float[])[-1f, 1f])
        {
            var (next, isRed) = (0f, true);
            foreach (var sample in line.Samples)
            {
                if (BarrierOf(sample, sign) != RoadBarrier.Tires)
                {
                    next = sample.Distance;
                    continue;
                }
                while (next < sample.Distance + line.SampleLength)
                {
                    var beside = sign * (sample.EdgeWithCurb + fromVerge);
                    // Beside a bend, distances are longer or shorter than along the road's center.
                    var length = TireStack.RowLength / MathF.Max(1f - beside * sample.Curvature, 0.2f);
                    if (BarrierOf(line.AtDistance(next + length - line.SampleLength / 2f), sign) == RoadBarrier.Tires)
                        Place(next + length / 2f, sign, isRed);
                    next += length;
                    isRed = !isRed;
                }
            }
        }

        void Place(float distance, float sign, bool isRed)
        {
            var at = line.AtDistance(distance);
            var beside = sign * (at.EdgeWithCurb + fromVerge);
            var position = at.At(beside) + at.Forward * ((distance - at.Distance) * (1f - beside * at.Curvature));
            // On a slope, the lower end rests on the ground.
            position.Y =
                MathF.Min(GroundAt(distance - TireStack.RowLength / 2f, sign), GroundAt(distance + TireStack.RowLength / 2f, sign)) - 0.05f;
            (isRed ? TireStack.RedRow : TireStack.WhiteRow).Place(
                parent,
                position,
                MathF.Atan2(at.Forward.X, at.Forward.Z) * 180f / MathF.PI
            );
        }

        float GroundAt(float distance, float sign)
        {
            var (before, after) = (
                line[(int)MathF.Floor(distance / line.SampleLength)],
                line[(int)MathF.Ceiling(distance / line.SampleLength)]
            );
            return MathF.Min(
                OnGround(before, sign * (before.EdgeWithCurb + fromVerge)).Y,
                OnGround(after, sign * (after.EdgeWithCurb + fromVerge)).Y
            );
        }
    }
}
