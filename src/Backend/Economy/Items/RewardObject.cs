namespace Nimbo;

/// <summary>What a level, a task, a calendar day or anything else gives.</summary>
public sealed class RewardObject
{
    /// <summary>Catalogue ids; repeats count.</summary>
    public List<string>? BundledItems;
    public List<string>? Lootboxes;
    public Dictionary<string, uint>? BundledVirtualCurrencies;
    public bool AddExpirience;
    public int ExpirienceValue;
}
