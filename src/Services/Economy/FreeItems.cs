using Nimbo;

namespace ZarnServices;

/// <summary>Items that the game gives away. Players on other machines can't request any others for free.</summary>
static class FreeItems
{
    public const string Cars = "cars";

    /// <summary>Whether the item is free for everybody: first clothes and skins, and the first parts of a car.</summary>
    public static bool Include(CatalogItem item) =>
        item.VirtualCurrencyPrices is not { Count: > 0 } && CustomData.Read<NimboDefaultData>(item.CustomData) is { IsEquippable: true };

    /// <summary>
    /// Returns the requested items that the player doesn't own yet, because games repeat requests for items that have already arrived.
    /// </summary>
    public static string[] Missing(PlayerCall call, string[] wanted)
    {
        var owned = call.Belongings.Of(call.Player).Select(static item => item.ItemId).ToHashSet();
        return
        [
            .. wanted
                .Distinct()
                .Where(id =>
                {
                    if (id == call.Content.FirstCar)
                        return !HasCar();
                    if (id == call.Content.AdvertGift || Include(call.Content.Item(id)))
                        return !owned.Contains(id);
                    throw Refusal.Logged("That isn't free.");
                }),
        ];

        bool HasCar() =>
            call.Content.Catalog(FabItems.Catalog).Any(item => owned.Contains(item.ItemId) && PlayfabUtils.GetCategory(item) == Cars);
    }
}
