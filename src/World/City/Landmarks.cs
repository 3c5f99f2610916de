using System.Numerics;

namespace ZarnWorld;

/// <summary>What stands on the sites that everybody knows.</summary>
static class Landmarks
{
    public static void Build(CityPlan plan, CityBlock block)
    {
        if (block.Site is not { } site) return;
        block.Cover = BlockCover.Paving;
    }
}
