using System.Numerics;

namespace ZarnWorld;

/// <summary>Sheds, stacked containers and cranes on wide yards.</summary>
sealed class DocksStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number) => (number % 4) switch
    {
        0 or 2 => new(Buildings.Warehouses[(number + block.Number) % 4], 5f, 7f),
        1 => null,
        _ => new(Mills.Office, 12f, 5f),
    };

    public override StreetDressing Dressing { get; } = new(null, 0.18f, [StreetFurniture.Hydrant, StreetFurniture.Bin]);

    public override void Fill(CityPlan plan, CityBlock block)
    {
        const float row = 13f, piece = 12.6f;
        block.Cover = BlockCover.Tarmac;
        var along = AlongOf(block);
        var (aside, middle) = (StreetNet.LeftOf(along), block.Face.Middle);
        for (var line = -9; line <= 9; line++)
            for (var place = -14; place <= 14; place++)
            {
                // Lanes stay free for lorries, and for whoever races through them.
                if (line % 3 == 0 || place % 5 == 0) continue;
                var at = middle + along * (place * piece) + aside * (line * row);
                if (!block.Face.Contains(at) || block.Face.FromStreets(at) < 11f || block.Chance.Next(5) == 0) continue;
                plan.Build(Harbour.Stacks[block.Chance.Next(3)], at, Facing(aside), 0.3f);
            }
    }
}
