namespace ZarnStudios;

/// <summary>What can be changed on a car, by the catalogue's categories.</summary>
public static class CustomizeCategories
{
    public const string BodyColor = "bd_clr", WheelColor = "wl_clr", Decal = "decal", Rims = "rims", Hood = "hood", Skirts = "skirts",
        FrontBumper = "fr_bm", RearBumper = "rr_bm", Wings = "rr_wn";

    public static IReadOnlyList<string> All { get; } =
        [BodyColor, WheelColor, Decal, Rims, Hood, Skirts, FrontBumper, RearBumper, Wings];

    /// <summary>Null for paints.</summary>
    public static CarPart? PartOf(string category) => category switch
    {
        Decal => CarPart.Decal,
        Rims => CarPart.Rims,
        Hood => CarPart.Bonnet,
        Skirts => CarPart.Skirts,
        FrontBumper => CarPart.FrontBumper,
        RearBumper => CarPart.RearBumper,
        Wings => CarPart.RearWing,
        _ => null,
    };

    /// <summary>The item ids that every car is sold with end with the car's id.</summary>
    public static string[] FirstItemsOf(string carItemID) =>
        [.. ((string[])["bd_clr_0_", "rim_0_", "wl_clr_0_", "dcl_0_", "hd_0_", "skt_0_", "fr_bm_0_", "rr_bm_0_", "rr_wn_0_"])
            .Select(prefix => prefix + carItemID)];
}
