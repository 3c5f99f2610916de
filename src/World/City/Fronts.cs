using System.Numerics;

namespace ZarnWorld;

/// <summary>Houses along the streets, as each district builds them.</summary>
static class Fronts
{
    /// <summary>A pavement ends so far before its corner; houses go on.</summary>
    const float BeyondEnds = 4f;

    public static void Build(CityPlan plan)
    {
        var number = 0;
        foreach (var edge in CityPlan.Streets.Edges)
        {
            var behind = (edge.From + edge.To) / 2f - edge.Towards * 12f;
            var (column, row) = CityMap.BlockAt(behind);
            if (CityMap.At(column, row) is not { } district || CitySite.At(column, row) is not null) continue;
            var heading = MathF.Atan2(-edge.Towards.X, -edge.Towards.Y) * 180f / MathF.PI;
            var (along, length) = (edge.Along, edge.Length + BeyondEnds);
            for (var at = -BeyondEnds; at < length;)
            {
                var (model, gap, setBack) = Pick(district, number++);
                var solid = model.Solid!.Value;
                if (at + solid.Size.X > length) break;
                var foot = edge.From + along * (at + solid.Extents.X)
                    - edge.Towards * (setBack + solid.Extents.Z - solid.Centre.Z);
                at += plan.Build(model, foot, heading) ? solid.Size.X + gap : 3f;
            }
        }
    }

    static (SceneryModel Model, float Gap, float SetBack) Pick(District district, int number) => district switch
    {
        District.OldTown => (TownHouses.All[number * 3 % TownHouses.All.Count], 0.3f, 0.2f),
        District.Centre => number % 3 == 0 ? (Buildings.Towers[number / 3 % 4], 6f, 2f) : (Buildings.Shops[number % 4], 0.3f, 0.2f),
        District.Docks or District.Works => (Buildings.Warehouses[number % 4], 9f, 4f),
        District.Estate => (Buildings.Backs[number % 4], 1f, 1f),
        _ => (Buildings.Houses[number % 4], 8f, 4f),
    };
}
