namespace Nimbo;

/// <summary>A part of a car that can be upgraded level by level.</summary>
/// <param name="Category">Name of the part in pages and events.</param>
/// <param name="Prefix">Prefix of the catalog IDs of its levels, and of the resources that they need.</param>
/// <param name="Key">Prefix of the keys in the player's stored data, followed by the car's ID.</param>
/// <param name="Points">Points that each level adds to the car's rating.</param>
/// <param name="Name">Text of the tab.</param>
public sealed record UpgradePart(string Category, string Prefix, string Key, int Points, string Name, Sprite Icon)
{
    public const int MaxLevel = 5;

    public static readonly UpgradePart Engine = new("engine", "eng", "eng", 25, "ENGINE", Icons.Engine);
    public static readonly UpgradePart Tires = new("tires", "tr", "tire", 15, "TIRES", Icons.Tire);
    public static readonly UpgradePart Exhaust = new("exh", "exh", "exh", 10, "EXHAUST", Icons.Fuel);
    public static readonly UpgradePart Gearbox = new("gearbox", "gr", "grb", 15, "TRANSMISSION", Icons.Gear);
    public static readonly UpgradePart Nitro = new("nitro", "nr", "ntr", 15, "NITRO", Icons.Bolt);

    /// <summary>All parts, in the order used by every array of levels.</summary>
    public static readonly UpgradePart[] All = [Engine, Tires, Exhaust, Gearbox, Nitro];

    /// <summary>Catalog category of the resources that upgrades of this part need.</summary>
    public string ResourceCategory => "res_" + Prefix;

    /// <summary>ID of the store that sells the resources for this part.</summary>
    public string StoreID => "workshop_" + Prefix;

    public string ItemOf(int level, string carItemID) => $"{Prefix}_{level}_{carItemID}";
}
