using Nimbo;

namespace ZarnContent;

/// <summary>Bundles of items, cheaper than the same items bought separately. Only special offers sell them, for gold.</summary>
static class Packs
{
    public const string Welcome = "pack_welcome";
    public const string Weekend = "pack_weekend";
    public const string Monday = "pack_monday";
    public const string Wednesday = "pack_wednesday";
    public const uint WelcomeGold = 30;
    public const uint WeekendGold = 45;
    public const uint MondayGold = 25;
    public const uint WednesdayGold = 35;

    public static IEnumerable<CatalogItem> Make() =>
        [
            Pack(Welcome, "Welcome Pack", 1200, "eng21", "eng21", "eng22", "tr21", "tr21", "tr22"),
            Pack(Weekend, "Weekend Pack", 2500, "eng31", "eng31", "exh31", "exh31", "gr31", "gr31", "c_boost_2x"),
            Pack(Monday, "Monday Pack", 800, "tr21", "tr21", "tr21", "exh21", "exh21", "xp_boost_2x"),
            Pack(Wednesday, "Garage Sale Pack", 1500, "nr31", "nr31", "tr31", "tr31", "eng31", "eng31"),
        ];

    static CatalogItem Pack(string id, string name, uint cash, params string[] items)
    {
        var pack = CatalogEntry.WithData(
            id,
            name,
            "packs",
            $"{cash} cash and {items.Length} items",
            [],
            new NimboDefaultData { ItemType = ItemType.PACKS }
        );
        pack.Bundle = new()
        {
            BundledItems = [.. items],
            BundledVirtualCurrencies = new() { ["CR"] = cash },
        };
        return pack;
    }
}
