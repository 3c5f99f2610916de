namespace Nimbo;

public enum ItemDependencyType
{
    NONE,
    ITEM,
    CURRENCY,
}

/// <summary>One item or currency in a cost, and how much of it the player has.</summary>
public sealed class ItemDependencyState
{
    /// <summary>A catalog ID or a currency code.</summary>
    public string ID = "";

    public int NeedCount;
    public int PresentCount;
    public ItemDependencyType Type;

    public bool IsValid => PresentCount >= NeedCount;
}

/// <summary>Whether the player can pay a cost.</summary>
public sealed class CraftStateContainer
{
    public Dictionary<string, ItemDependencyState>? ItemsState;
    public Dictionary<string, ItemDependencyState>? CurrenciesState;

    public bool IsItemsReady => ItemsState is null || ItemsState.Values.All(state => state.IsValid);
    public bool IsCurrenciesReady => CurrenciesState is null || CurrenciesState.Values.All(state => state.IsValid);
    public bool IsFreeToCraft => ItemsState is not { Count: > 0 } && CurrenciesState is not { Count: > 0 };
    public bool ReadyToGraft => IsItemsReady && IsCurrenciesReady || IsFreeToCraft;

    /// <summary>Returns the items first, then the currencies.</summary>
    public List<ItemDependencyState> GetDependencyList() =>
        [
            .. ItemsState?.Values ?? Enumerable.Empty<ItemDependencyState>(),
            .. CurrenciesState?.Values ?? Enumerable.Empty<ItemDependencyState>(),
        ];
}
