using System.Numerics;

namespace ZarnWorld;

/// <summary>Brick factories with sawtooth roofs, chimneys, silos and pipes.</summary>
sealed class WorksStyle : DistrictStyle
{
    public override Front? Next(CityBlock block, StreetNet.Edge edge, int number) =>
        ((number + block.Number) % 6) switch
        {
            0 => new(Factories.Office, 4f, 1f),
            // Some gaps stay open, so that trucks can enter the yard. A wall closes the others.
            5 => number % 4 == 0 ? null : new(YardProps.Wall, SetBack: 1f),
            _ => new(Factories.Halls[(number + block.Number) % 3], 8f, 3f),
        };

    public override StreetDressing Dressing { get; } = new([], 0.2f, [StreetFurniture.Hydrant, StreetFurniture.Bin, StreetFurniture.Bench]);

    public override void Fill(CityPlan plan, CityBlock block)
    {
        block.Cover = BlockCover.Gravel;
        var heading = Facing(LongSideDirection(block));
        foreach (var (position, number) in Inside(block, 42f, 34f, 0.15f).Select(static (position, number) => (position, number)))
        {
            var model = ((number + block.Number) % 5) switch
            {
                0 => Factories.Chimney,
                1 => Factories.Silos,
                2 => Factories.Halls[number % 3],
                3 => Factories.Pipes,
                _ => Factories.Office,
            };
            if (model.Solid is not null)
                plan.Build(model, position, heading);
            else if (plan.IsFree(position, 12f))
                plan.Put(model, position, heading);
        }
        foreach (var position in Inside(block, 15f, 22f))
            if (block.Chance.Next(3) == 0 && plan.IsFree(position, 5f))
                plan.Put(YardProps.Goods[block.Chance.Next(YardProps.Goods.Count)], position, heading + 90f * block.Chance.Next(4));
        // Trucks being loaded, and floodlights for the night shift.
        foreach (var (number, position) in Inside(block, 33f, 27f, 0.1f).Index())
        {
            if (!plan.IsFree(position, 9f))
                continue;
            var thing = (number % 3) switch
            {
                0 => YardProps.Mast,
                1 => Depot.Trucks[number % Depot.Trucks.Count],
                _ => Depot.Trailer,
            };
            plan.Put(thing, position, heading + 90f * (number % 4));
        }
        Plant(plan, block, 31f, 10f, Undergrowth.Bushes, 1.4f);
    }
}
