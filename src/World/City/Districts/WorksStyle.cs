using System.Numerics;

namespace ZarnWorld;

/// <summary>Brick factories with sawtooth roofs, chimneys, silos and pipes.</summary>
sealed class WorksStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number) =>
        ((number + block.Number) % 6) switch
        {
            0 => new(Mills.Office, 4f, 1f),
            // Trucks enter the yard through this gap; elsewhere a wall closes it.
            5 => number % 4 == 0 ? null : new(YardThings.Wall, SetBack: 1f),
            _ => new(Mills.Halls[(number + block.Number) % 3], 8f, 3f),
        };

    public override StreetDressing Dressing { get; } = new([], 0.2f, [StreetFurniture.Hydrant, StreetFurniture.Bin, StreetFurniture.Bench]);

    public override void Fill(CityPlan plan, CityBlock block)
    {
        block.Cover = BlockCover.Gravel;
        var heading = Facing(AlongOf(block));
        foreach (var (place, number) in Inside(block, 42f, 34f, 0.15f).Select(static (place, number) => (place, number)))
        {
            var model = ((number + block.Number) % 5) switch
            {
                0 => Mills.Chimney,
                1 => Mills.Silos,
                2 => Mills.Halls[number % 3],
                3 => Mills.Pipes,
                _ => Mills.Office,
            };
            if (model.Solid is not null)
                plan.Build(model, place, heading);
            else if (plan.IsFree(place, 12f))
                plan.Put(model, place, heading);
        }
        foreach (var place in Inside(block, 15f, 22f))
            if (block.Chance.Next(3) == 0 && plan.IsFree(place, 5f))
                plan.Put(YardThings.Goods[block.Chance.Next(YardThings.Goods.Count)], place, heading + 90f * block.Chance.Next(4));
        // Trucks being loaded, and floodlights for the night shift.
        foreach (var (number, place) in Inside(block, 33f, 27f, 0.1f).Index())
        {
            if (!plan.IsFree(place, 9f))
                continue;
            var thing =
                number % 3 == 0 ? YardThings.Mast
                : number % 3 == 1 ? Depot.Lorries[number % Depot.Lorries.Count]
                : Depot.Trailer;
            plan.Put(thing, place, heading + 90f * (number % 4));
        }
        Plant(plan, block, 31f, 10f, Undergrowth.Bushes, 1.4f);
    }
}
