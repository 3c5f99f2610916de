using Nimbo;

namespace ZarnServices;

/// <summary>What the game hands out by itself, without a price. A player on another machine can ask for nothing else.</summary>
static class FreeThings
{
    const string Cars = "cars";

    /// <summary>First clothes and skins, and the first parts of a car.</summary>
    public static bool Include(CatalogItem item) =>
        item.VirtualCurrencyPrices is not { Count: > 0 } && CustomData.Read<NimboDefaultData>(item.CustomData) is { IsEquippable: true };

    /// <summary>What he lacks of it: games ask again for what has come already.</summary>
    public static string[] Lacking(PlayerCall call, string[] wanted)
    {
        var owned = call.Belongings.Of(call.Player).Select(static item => item.ItemId).ToHashSet();
        return
        [
            .. wanted
                .Distinct()
                .Where(id =>
                    id == call.Content.FirstCar ? !HasCar()
                    : id == call.Content.AdvertGift || Include(call.Content.Item(id)) ? !owned.Contains(id)
                    : throw Refusal.Noted("Nobody gets that for nothing.")
                ),
        ];

        bool HasCar() =>
            call.Content.Catalog(FabItems.Catalog).Any(item => owned.Contains(item.ItemId) && PlayfabUtils.GetCategory(item) == Cars);
    }
}
