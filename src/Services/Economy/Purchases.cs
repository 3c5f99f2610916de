using Nimbo;

namespace ZarnServices;

/// <summary>
/// Buying with game money. The purchase is whole here: price, balance and limit are checked, the price is taken, the
/// things are given. What the client calls afterwards only reports it.
/// </summary>
[ClientCalls]
static class Purchases
{
    const string RealMoney = "RM";

    public static PurchaseItemResult PurchaseItem(PlayerCall call, PurchaseItemRequest request)
    {
        var item = call.Content.Item(request.ItemId, request.CatalogVersion);
        return new()
        {
            Items = request.CatalogVersion switch
            {
                FabBattlePass.Catalog => [BuyTicket(call, item, request)],
                FabCalendar.Catalog => [BuyCalendar(call, item, request)],
                FabItems.Catalog => BuyThings(call, item, request),
                _ => throw new Refusal($"Nothing of \"{request.CatalogVersion}\" is sold for game money.", ErrorCode.INVALID_INPUT),
            },
        };
    }

    static List<ItemInstance> BuyThings(PlayerCall call, CatalogItem item, PurchaseItemRequest request)
    {
        RefuseSecond(call, item);
        if (string.IsNullOrEmpty(request.StoreId))
            Pay(call, request, item.VirtualCurrencyPrices);
        else
        {
            var stores = new Stores(call, PlayerTime.Of(call));
            Pay(call, request, stores.Available(request.StoreId, item.ItemId).Prices);
            stores.CountPurchase(request.StoreId, item.ItemId);
        }
        var given = new GrantRewardResult { GrantedInstances = [], GrantedCurrencies = [] };
        Rewards.Give(call, item, given, (uint)request.Price, request.VirtualCurrency);
        return given.GrantedInstances;
    }

    /// <summary>Refuses what is worn or driven, and a recipe that lasts, if the player has one: another would be of no use.</summary>
    internal static void RefuseSecond(PlayerCall call, CatalogItem item)
    {
        if (
            CustomData.Read<NimboDefaultData>(item.CustomData) is { } data
            && (data.IsEquippable || data.IsRecipe && item.Consumable is null)
            && call.Belongings.Has(call.Player, item.ItemId)
        )
            throw new Refusal($"The player owns \"{item.ItemId}\" already.", ErrorCode.ALREADY_PURCHASED);
    }

    static ItemInstance BuyTicket(PlayerCall call, CatalogItem item, PurchaseItemRequest request)
    {
        var (pass, ticket) = PlayerPass.TicketOf(call, item.ItemId);
        var own = PlayerPass.Open(call, pass.ID);
        own.CheckTicket(ticket);
        Pay(call, request, item.VirtualCurrencyPrices);
        own.AddTicket(ticket);
        return call.Belongings.Give(call.Player, item, request.CatalogVersion, (uint)request.Price, request.VirtualCurrency);
    }

    static ItemInstance BuyCalendar(PlayerCall call, CatalogItem item, PurchaseItemRequest request)
    {
        var calendar = PlayerCalendar.Open(call, item.ItemId, PlayerTime.Of(call));
        calendar.CheckPurchase();
        Pay(call, request, item.VirtualCurrencyPrices);
        calendar.Begin();
        return call.Belongings.Give(call.Player, item, request.CatalogVersion, (uint)request.Price, request.VirtualCurrency);
    }

    /// <summary>The client names the price that it has shown; another one is refused, so that nobody pays what he hasn't seen.</summary>
    static void Pay(PlayerCall call, PurchaseItemRequest request, Dictionary<string, uint>? prices)
    {
        if (request.VirtualCurrency == RealMoney)
            throw new Refusal("Real money can't be taken here.", ErrorCode.IAP_NOT_ENABLES);
        if (prices?.TryGetValue(request.VirtualCurrency, out var price) != true)
            throw new Refusal($"\"{request.ItemId}\" isn't sold for {request.VirtualCurrency}.", ErrorCode.ITEM_NOT_AVAILABLE);
        if (price != request.Price)
            throw new Refusal(
                $"\"{request.ItemId}\" costs {price} {request.VirtualCurrency}, not {request.Price}.",
                ErrorCode.INVALID_INPUT
            );
        call.Wallet.Subtract(call.Player, request.VirtualCurrency, (int)price);
    }
}
