namespace Nimbo;

/// <summary>A part of a car that can be raised from level to level.</summary>
/// <param name="Category">As pages and events name it.</param>
/// <param name="Prefix">Begins the ids of the catalogue's items that describe its levels, and of the resources that these take.</param>
/// <param name="Key">Begins the names of the player's stored data, before the car's id.</param>
/// <param name="Points">What a level adds to the car's rating.</param>
/// <param name="Name">The tab's text.</param>
public sealed record UpgradePart(string Category, string Prefix, string Key, int Points, string Name, Sprite Icon)
{
    public const int HighestLevel = 5;

    public static readonly UpgradePart Engine = new("engine", "eng", "eng", 25, "ENGINE", Icons.Engine),
        Tyres = new("tires", "tr", "tire", 15, "TYRES", Icons.Tyre),
        Exhaust = new("exh", "exh", "exh", 10, "EXHAUST", Icons.Fuel),
        Gearbox = new("gearbox", "gr", "grb", 15, "GEARBOX", Icons.Gear),
        Nitro = new("nitro", "nr", "ntr", 15, "NITRO", Icons.Bolt);

    /// <summary>Whoever takes levels as a row of numbers means this order.</summary>
    public static readonly UpgradePart[] All = [Engine, Tyres, Exhaust, Gearbox, Nitro];

    /// <summary>The catalogue's category of what its levels take.</summary>
    public string Resources => "res_" + Prefix;

    /// <summary>Sells them.</summary>
    public string StoreID => "workshop_" + Prefix;

    public string ItemOf(int level, string carItemID) => $"{Prefix}_{level}_{carItemID}";
}
