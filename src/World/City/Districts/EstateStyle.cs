using System.Numerics;

namespace ZarnWorld;

/// <summary>Slabs around lawns, with gaps wide enough for a short cut.</summary>
sealed class EstateStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number) =>
        number % 7 == 6 ? new(Buildings.Shops[number % 4], 8f, 2f) : new(Slabs.All[(number + block.Number) % Slabs.All.Count], 16f, 7f);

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
