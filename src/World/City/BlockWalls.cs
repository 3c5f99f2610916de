using System.Numerics;

namespace ZarnWorld;

/// <summary>Closes gaps between the houses of a block with garden walls, also around corners.</summary>
static class BlockWalls
{
    /// <summary>Distance from the sidewalk to the walls behind it, in meters.</summary>
    const float SetBack = 0.6f;

    /// <summary>Distance between two points that are tested for a gap, in meters.</summary>
    const float Step = 0.2f;

    /// <summary>Width of the narrowest gap that gets a wall, in meters.</summary>
    const float MinGapWidth = 0.7f;

    /// <param name="edges">In their order around the block.</param>
    public static void Close(CityPlan plan, CityBlock block, IReadOnlyList<StreetNet.Edge> edges)
    {
        Vector2[] outline =
        [
            .. edges.SelectMany(static edge => (Vector2[])[edge.From - edge.Toward * SetBack, edge.To - edge.Toward * SetBack]),
        ];
        List<Vector2> piers = [];
        for (var i = 0; i < outline.Length; i++)
            foreach (var (from, to) in Gaps(plan, block, outline[i], outline[(i + 1) % outline.Length]))
                if (HasGardenBehind(plan, from, to))
                    Build(plan, block, from, to, piers);
    }

    static IEnumerable<(Vector2 From, Vector2 To)> Gaps(CityPlan plan, CityBlock block, Vector2 from, Vector2 to)
    {
        var (steps, first) = ((int)(Vector2.Distance(from, to) / Step), 0);
        for (var i = 0; i <= steps; i++)
        {
            if (i < steps && IsOpen(At(i + 0.5f)))
                continue;
            if ((i - first) * Step > MinGapWidth)
                yield return (At(first), At(i));
            first = i + 1;
        }

        Vector2 At(float step) => Vector2.Lerp(from, to, step / steps);
        bool IsOpen(Vector2 position) => plan.IsFree(position, Step / 2f) && block.Face.Contains(position) && !plan.IsInTheWay(position);
    }

    /// <summary>
    /// Whether there is room for a garden behind at least part of the wall. No wall is built right in front of a house's windows.
    /// </summary>
    static bool HasGardenBehind(CityPlan plan, Vector2 from, Vector2 to)
    {
        const float garden = 3f;
        var behind = StreetNet.LeftOf(Vector2.Normalize(to - from)) * garden;
        foreach (var share in (float[])[0.2f, 0.5f, 0.8f])
            if (plan.IsFree(Vector2.Lerp(from, to, share) + behind, Step))
                return true;
        return false;
    }

    /// <param name="piers">Existing piers. Two walls that meet share one.</param>
    static void Build(CityPlan plan, CityBlock block, Vector2 from, Vector2 to, List<Vector2> piers)
    {
        var (offset, length) = (to - from, Vector2.Distance(from, to));
        var (count, heading) = ((int)MathF.Ceiling(length / GardenWalls.MaxLength), MathF.Atan2(-offset.Y, offset.X) * 180f / MathF.PI);
        for (var i = 0; i <= count; i++)
        {
            var pier = from + offset * i / count;
            if (i < count)
                plan.Put(GardenWalls.Piece(length / count, block.Number, hasGate: i == count / 2), pier + offset / count / 2f, heading);
            if (piers.Exists(other => Vector2.Distance(other, pier) < GardenWalls.PierWidth / 2f))
                continue;
            piers.Add(pier);
            plan.Put(GardenWalls.Pier, pier, heading);
        }
    }
}
