using System.Numerics;

namespace ZarnWorld;

/// <summary>Gabled houses in all colors, wall to wall, around paved courtyards with trees.</summary>
sealed class OldTownStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number)
    {
        if (number % 11 == 5)
            return new(ShopFor(block, number));
        return new(TownHouses.InRow(edge.Street + (edge.Side > 0 ? 5 : 0), number));
    }

    /// <summary>Picks the shop by the direction of the street, so that each corner of an intersection has a different one.</summary>
    public override Front? Corner(StreetNet.Edge edge)
    {
        const int toNextCrossing = 7;
        var quarter = (int)MathF.Round(MathF.Atan2(edge.Along.X, edge.Along.Y) / (MathF.PI / 2f)) + 4;
        var shops = TownHouses.Corners;
        return new(shops[(CityPlan.Streets.NearestNode(edge.From) * toNextCrossing + quarter % 4 * (shops.Count / 4)) % shops.Count]);
    }

    public override bool HasGardenWalls => true;

    public override StreetDressing Dressing { get; } =
        new(
            [],
            0.16f,
            [
                StreetFurniture.Bench,
                StreetFurniture.Planter,
                StreetFurniture.Cafes[0],
                StreetFurniture.Bin,
                StreetFurniture.Cafes[1],
                StreetFurniture.Column,
                SidewalkProps.Laurels,
                SidewalkProps.Board,
                SidewalkProps.Kiosk,
                SidewalkProps.Crates,
                SidewalkProps.Mailbox,
                SidewalkProps.Laurels,
                StreetFurniture.Cafes[3],
            ]
        )
        {
            HasScaffolds = true,
            HasGarlands = true,
            ThingsApart = 7f,
        };

    public override void Fill(CityPlan plan, CityBlock block)
    {
        block.Cover = BlockCover.Paving;
        foreach (var position in Inside(block, 15f, 20f))
            if (block.Chance.Next(3) == 0)
                plan.Build(Buildings.BackRowHouses[block.Chance.Next(4)], position, Facing(LongSideDirection(block)));
        Plant(plan, block, 13f, 13f, Trees.Broadleaves);
    }
}
