namespace ZarnWorld;

/// <summary>Hotels with white balconies facing the sea; behind them small houses and palms.</summary>
sealed class BeachStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number)
    {
        var isFirstRow = CityMap.OffShore(edge.From) > -150f;
        if (isFirstRow)
            return new(Hotels.All[(number + block.Number) % Hotels.All.Count], 7f, 4f);
        return number % 4 == 3 ? new(ShopFor(block, number), 3f, 1f) : new(Buildings.Houses[(number + block.Number) % 4], 6f, 3f);
    }

    public override StreetDressing Dressing { get; } =
        new(
            [Palms.All],
            0.24f,
            [
                StreetFurniture.Bench,
                StreetFurniture.Cafes[3],
                StreetFurniture.Bin,
                StreetFurniture.Planter,
                StreetFurniture.Cafes[2],
                SidewalkProps.Board,
            ]
        )
        {
            TreesApart = 15f,
            TreeScale = 1f,
        };

    public override void Fill(CityPlan plan, CityBlock block)
    {
        block.Cover = block.Number % 4 == 0 ? BlockCover.Tarmac : BlockCover.Lawn;
        if (block.Cover == BlockCover.Tarmac)
            CenterStyle.ParkCars(plan, block);
        Plant(plan, block, 19f, 15f, [Palms.All[0], Trees.Broadleaves[1], Palms.All[1]], 0.95f);
    }
}
