using Nimbo;

namespace ZarnServices;

/// <summary>Costs of crafting and upgrading, in money and items.</summary>
static class Costs
{
    /// <param name="except">Instance of the recipe or item being worked on, which doesn't count as material.</param>
    public static CraftStateContainer StateOf(PlayerCall call, NimboItemDependency? cost, string except = "")
    {
        var material = MaterialOf(call, except);
        var money = call.Wallet.Balances(call.Player);
        return new()
        {
            ItemsState = (cost?.ItemsDependencies ?? []).ToDictionary(
                one => one.Key,
                one => new ItemDependencyState
                {
                    ID = one.Key,
                    NeedCount = (int)one.Value,
                    PresentCount = material.Where(item => item.ItemId == one.Key).Sum(item => item.RemainingUses ?? 1),
                    Type = ItemDependencyType.ITEM,
                }
            ),
            CurrenciesState = (cost?.CurrencyDependecies ?? []).ToDictionary(
                one => one.Key,
                one => new ItemDependencyState
                {
                    ID = one.Key,
                    NeedCount = (int)one.Value,
                    PresentCount = money.GetValueOrDefault(one.Key),
                    Type = ItemDependencyType.CURRENCY,
                }
            ),
        };
    }

    /// <summary>Takes the costs from the player and records them in <paramref name="spent"/>. Refuses if anything is missing.</summary>
    public static void Pay(PlayerCall call, NimboItemDependency cost, FunctionSpendResult spent, string except = "")
    {
        var material = MaterialOf(call, except);
        foreach (var (id, count) in cost.ItemsDependencies ?? [])
        {
            var need = (int)count;
            foreach (var item in material.Where(item => item.ItemId == id))
            {
                if (need == 0)
                    break;
                var taken = Math.Min(need, item.RemainingUses ?? 1);
                if (call.Belongings.Consume(call.Player, item, taken) > 0)
                    spent.ConsumedItems[item.ItemInstanceId] = (uint)taken;
                else
                    spent.SpendedInstanesIDs.Add(item.ItemInstanceId);
                need -= taken;
            }
            if (need > 0)
                throw Refusal.With("You need {0} more: {1}", [$"{need}"], ErrorCode.ITEM_NOT_AVAILABLE, call.Content.Item(id).DisplayName);
        }
        foreach (var (code, amount) in cost.CurrencyDependecies ?? [])
        {
            call.Wallet.Subtract(call.Player, code, (int)amount);
            spent.SpendedCurrencies[code] = amount;
        }
    }

    /// <summary>Returns the items that may be used up. Equipped items and those offered for trade are excluded.</summary>
    static List<ItemInstance> MaterialOf(PlayerCall call, string except) =>
        call
            .Belongings.Of(call.Player)
            .FindAll(item =>
                item.ItemInstanceId != except && !Is(item, ItemDataKeys.InventoryEquippedKey) && !Is(item, ItemDataKeys.InventoryTradeKey)
            );

    static bool Is(ItemInstance item, string key) => bool.TryParse(item.CustomData?.GetValueOrDefault(key), out var value) && value;
}
