namespace ZarnStudios;

/// <summary>One aspect of a car's looks, such as its rims: sold in the paint shop, saved for each car, and applied to it.</summary>
/// <param name="Category">Category in the catalog, which has a text in each language.</param>
/// <param name="Name">Title of its shelf in the shop.</param>
/// <param name="Key">Prefix of the player's data keys, followed by the car's id.</param>
/// <param name="Prefix">Prefix of the item ids: "rim" in "rim_2_car16".</param>
/// <param name="Part">Null for paints.</param>
/// <param name="Save">Stores an item for a car.</param>
/// <param name="Saved">Asks the garage to apply the stored item.</param>
public sealed record CarLook(
    string Category,
    string Name,
    string Key,
    string Prefix,
    CarPart? Part,
    Event<string, string, Guid, uint> Save,
    Event<string, Guid, uint> Saved
)
{
    public static readonly CarLook BodyColor =
            new("bd_clr", "PAINT", "cbc", "bd_clr", null, Events.Common.SaveBodyColor, Events.Common.SavedBodyColor),
        WheelColor = new("wl_clr", "WHEEL PAINT", "crc", "wl_clr", null, Events.Common.SaveRimColor, Events.Common.SavedRimColor),
        Decal = new("decal", "DECALS", "dcl", "dcl", CarPart.Decal, Events.Common.SaveDecal, Events.Common.SavedDecal),
        Rims = new("rims", "RIMS", "cur", "rim", CarPart.Rims, Events.Common.SaveRim, Events.Common.SavedRim),
        Hood = new("hood", "HOOD", "ch", "hd", CarPart.Hood, Events.Common.SaveHood, Events.Common.SavedHood),
        Skirts = new("skirts", "SKIRTS", "csk", "skt", CarPart.Skirts, Events.Common.SaveSkirts, Events.Common.SavedSkirts),
        FrontBumper = new("fr_bm", "FRONT BUMPER", "crFB", "fr_bm", CarPart.FrontBumper, Events.Common.SaveFB, Events.Common.SavedFB),
        RearBumper = new("rr_bm", "REAR BUMPER", "crRB", "rr_bm", CarPart.RearBumper, Events.Common.SaveRB, Events.Common.SavedRB),
        Wings = new("rr_wn", "REAR WING", "cwrwn", "rr_wn", CarPart.RearWing, Events.Common.SaveWings, Events.Common.SavedWings);

    /// <summary>In the order of the shop.</summary>
    public static readonly CarLook[] All = [BodyColor, WheelColor, Decal, Rims, Hood, Skirts, FrontBumper, RearBumper, Wings];

    /// <summary>Returns null if the category isn't part of a car's looks.</summary>
    public static CarLook? Of(string? category) => Array.Find(All, look => look.Category == category);

    public string ItemOf(int version, string carItemID) => $"{Prefix}_{version}_{carItemID}";

    /// <summary>Returns the item that the car is sold with.</summary>
    public string FirstItemOf(string carItemID) => ItemOf(0, carItemID);

    public static string[] FirstItemsOf(string carItemID) => [.. All.Select(look => look.FirstItemOf(carItemID))];
}
