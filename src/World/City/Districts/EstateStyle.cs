using System.Numerics;

namespace ZarnWorld;

/// <summary>Slabs around lawns. Through gaps and below arches one gets into the courtyards, and out at their other side.</summary>
sealed class EstateStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number) =>
        number % 7 == 6 ? new(Buildings.Shops[number % 4], 8f, 2f)
            // No arch leads from a slab to a shop.
            : number % 2 == 0 || number % 7 == 5 ? new(SlabOf(block, number), 16f, SetBack)
            : new(SlabOf(block, number), Slabs.ArchWidth, SetBack) { Arch = Slabs.Arch };

    const float SetBack = 7f;

    static SceneryModel SlabOf(CityBlock block, int number) => Slabs.All[(number + block.Number) % Slabs.All.Count];

    public override StreetDressing Dressing { get; } =
        new(Trees.Broadleaves, 0.3f, [StreetFurniture.Bench, StreetFurniture.Bin, StreetFurniture.Column]) { TreesApart = 26f };

    public override void Fill(CityPlan plan, CityBlock block)
    {
        block.Cover = BlockCover.Lawn;
        var heading = Facing(AlongOf(block));
        foreach (var place in Inside(block, 62f, 48f, 0.1f)) plan.Build(Slabs.All[block.Chance.Next(4)], place,
            heading + 90f * block.Chance.Next(2));
        Plant(plan, block, 18f, 14f, Trees.Broadleaves);
    }
}
