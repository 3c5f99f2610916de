namespace ZarnEngine;

/// <summary>All layers of the game: what a camera shows, a ray meets and a body touches. A mask has one bit a layer.</summary>
public static class Layers
{
    public const int Default = 0,
        IgnoreRaycast = 2,
        Water = 4,
        Interface = 5;

    /// <summary>What sets off the triggers of driving: boards, things to crash into.</summary>
    public const int DrivingTriggers = 6;

    /// <summary>What wheels and feet stand on.</summary>
    public const int Ground = 8;
    public const int Vehicles = 9,
        VehicleWheels = 10,
        Character = 11;

    /// <summary>What only a map shows.</summary>
    public const int Map = 12;

    /// <summary>Where a walker can get into a car.</summary>
    public const int GettingIn = 13;

    /// <summary>Cones, crates and wrecks on the road: what computer drivers steer clear of.</summary>
    public const int RoadObstacles = 14;

    /// <summary>Cars in a race, which other modes' triggers don't see.</summary>
    public const int RaceCars = 15;

    /// <summary>Arms, legs, head and body of somebody who can be hit.</summary>
    public const int Limbs = 16;

    /// <summary>Where somebody on foot can hide.</summary>
    public const int Covers = 17;

    /// <summary>What the player's own camera stands too near to; everybody else sees it.</summary>
    public const int TooNear = 18;

    public const int All = ~0,
        AllButMap = ~(1 << Map);

    /// <summary>The names by which designers and settings call them.</summary>
    static readonly string[] Names = MakeNames([
        (Default, "Default"),
        (IgnoreRaycast, "Ignore Raycast"),
        (Water, "Water"),
        (Interface, "UI"),
        (DrivingTriggers, "Driving Triggers"),
        (Ground, "Ground Surfaces"),
        (Vehicles, "Vehicles"),
        (VehicleWheels, "Vehicle Wheels"),
        (Character, "Character"),
        (Map, "Map"),
        (GettingIn, "Getting In"),
        (RoadObstacles, "Road Obstacles"),
        (RaceCars, "Race Cars"),
        (Limbs, "Limbs"),
        (Covers, "Covers"),
        (TooNear, "Too Near"),
    ]);

    /// <exception cref="ArgumentException">A number or a name stands twice.</exception>
    static string[] MakeNames(ReadOnlySpan<(int Layer, string Name)> table)
    {
        var names = new string[32];
        foreach (var (layer, name) in table)
            if (names[layer] is null && !names.Contains(name))
                names[layer] = name;
            else
                throw new ArgumentException($"Layer {layer}, \"{name}\", stands twice.");
        return [.. names.Select(static name => name ?? "")];
    }

    public static string NameOf(int layer) => Names[layer];

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => name == "" ? -1 : Array.IndexOf(Names, name);

    /// <summary>Unknown names add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            if (Number(name) is >= 0 and var layer)
                mask |= 1 << layer;
        return mask;
    }
}
