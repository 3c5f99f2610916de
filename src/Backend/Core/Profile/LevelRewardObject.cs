namespace Nimbo;

public enum RewardValue
{
    FIXED,
    RANGE,
}

/// <summary>A level's reward, with drop chances.</summary>
public sealed class LevelRewardObject
{
    public List<LevelRewardItem>? BundledItems;
    public List<LevelRewardItem>? Lootboxes;
    public List<LevelRewardCurrency>? BundledVirtualCurrencies;
    public bool AddExpirience;
    public bool ExpirienceOnce;
    public int ExpirienceValue;

    public bool IsEmpty() => GetPositionCount() == 0 && (!AddExpirience || ExpirienceValue <= 0);

    /// <summary>Returns the number of items, lootboxes and currencies. Experience isn't counted.</summary>
    public int GetPositionCount() => (BundledItems?.Count ?? 0) + (Lootboxes?.Count ?? 0) + (BundledVirtualCurrencies?.Count ?? 0);
}

public sealed class LevelRewardItem
{
    public string ItemID = "";

    /// <summary>Whether the item is granted only the first time.</summary>
    public bool Once;

    public DropBehavior DropBehavior;
    public float DropChance;
}

public sealed class LevelRewardCurrency
{
    public string CurrencyCode = "";
    public bool Once;
    public DropBehavior DropBehavior;
    public float DropChance;
    public RewardValue ValueType;
    public int FixedValue;
    public int MinValue;
    public int MaxValue;
}

public sealed class ExpirienceValue
{
    public int Value;
}
