namespace ZarnWorld;

/// <summary>Creates the two forms of a cell: a detailed one with everything in it, and a simple one with plain houses.</summary>
public static class CityCells
{
    public static string FineKey(CityCell cell) => $"{cell}";

    public static string PlainKey(CityCell cell) => $"{cell} from afar";

    /// <param name="playersCar">Returns the ID of the player's car. Called on another thread.</param>
    public static void Register(AssetStore assets, CityPlan plan, Func<string> playersCar)
    {
        foreach (var cell in plan.Cells)
        {
            assets.RegisterTree(FineKey(cell), root => BuildFine(cell, root.Transform, playersCar()));
            assets.RegisterTree(PlainKey(cell), root => BuildPlain(cell, root.Transform));
        }
    }

    /// <summary>Adds everything in a cell, in full detail.</summary>
    /// <param name="playersCar">ID of the player's car. No other car of this model is parked in the streets.</param>
    public static void BuildFine(CityCell cell, Transform root, string playersCar = "")
    {
        var isQuiet = true;
        foreach (var thing in cell.Things)
        {
            var isCrowd = Crowd.Groups.Contains(thing.Model);
            var model = ParkedCars.InsteadOf(thing.Model, playersCar);
            if (isCrowd)
                model = model with { MinDistance = PlainFigures.StandingTo };
            var placed = model.Place(root, thing.Foot, thing.Heading, thing.Scale);
            placed.Transform.Rotation = thing.Rotation;
            if (thing.Model == RoadsideProps.Lamp)
                CityLamps.Shine(root, thing.Foot, thing.Heading);
            if (!isQuiet || !isCrowd)
                continue;
            // One sound of voices is enough for each cell.
            CitySounds.AddTalk(root, thing.Foot);
            isQuiet = false;
        }
        CityLamps.Glow(root, cell.Things.Where(static thing => thing.Model == RoadsideProps.Lamp));
        foreach (var guest in CityGuests.In(cell.Column, cell.Row))
        {
            if (!guest.IsThere)
                continue;
            var figure = PlainFigures.Of(guest.Look, guest.Sits);
            (guest.IsAlone ? figure with { MaxDistance = PlainFigures.AloneTo } : figure).Place(root, guest.Feet, guest.Heading);
            if (guest.Drink is { } drink)
                drink.Place(root, guest.Feet + CityGuest.ToDrink(guest.Heading));
        }
    }

    static void BuildPlain(CityCell cell, Transform root)
    {
        foreach (var thing in cell.Things)
            if (thing.IsHouse)
                PlainHouses.Of(thing.Model).Place(root, thing.Foot, thing.Heading, thing.Scale);
    }
}
