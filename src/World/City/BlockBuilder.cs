using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds houses along all sides of a block, as far as its corners, and then what lies behind them.</summary>
static class BlockBuilder
{
    /// <summary>A pavement's straight ends so far before its corner; houses go on.</summary>
    const float BeyondEnds = 4.5f;
    const float Step = 3f;

    public static void Build(CityPlan plan, CityBlock block, DistrictStyle style, Dictionary<(int, int), StreetNet.Edge> edges)
    {
        var number = block.Number * 3;
        foreach (var side in block.Face.Sides)
        {
            if (!edges.TryGetValue(side, out var edge)) continue;
            var heading = MathF.Atan2(-edge.Towards.X, -edge.Towards.Y) * 180f / MathF.PI;
            for (var at = -BeyondEnds; at < edge.Length;)
            {
                if (style.Next(block, edge, number++) is not var (model, gap, setBack)) { at += 4f * Step; continue; }
                var solid = model.Solid!.Value;
                if (at + solid.Size.X > edge.Length + BeyondEnds) { at += Step; continue; }
                var foot = edge.From + edge.Along * (at + solid.Extents.X - solid.Centre.X)
                    - edge.Towards * (setBack + solid.Extents.Z - solid.Centre.Z);
                at += IsWithin(block, foot, edge, solid) && plan.Build(model, foot, heading) ? solid.Size.X + gap : Step;
            }
        }
        style.Fill(plan, block);
    }

    /// <summary>Its back corners don't stand in the next street.</summary>
    static bool IsWithin(CityBlock block, Vector2 foot, StreetNet.Edge edge, Bounds solid)
    {
        const float inwards = 0.4f;
        foreach (var side in (float[])[-1f, 1f])
            foreach (var depth in (float[])[-1f, 1f])
                if (!block.Face.Contains(foot + edge.Along * (side * (solid.Extents.X - inwards)) - edge.Towards * (depth * (solid.Extents.Z - inwards)))) return false;
        return true;
    }
}
