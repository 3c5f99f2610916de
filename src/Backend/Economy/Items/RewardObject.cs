namespace Nimbo;

/// <summary>The reward for a level, a task, a calendar day, or anything else.</summary>
public sealed class RewardObject
{
    /// <summary>Catalog IDs. An ID that occurs twice is granted twice.</summary>
    public List<string>? BundledItems;

    public List<string>? Lootboxes;
    public Dictionary<string, uint>? BundledVirtualCurrencies;
    public bool AddExpirience;
    public int ExpirienceValue;

    public bool IsEmpty() => GetPositionCount() == 0 && (!AddExpirience || ExpirienceValue <= 0);

    /// <summary>Counts items, lootboxes, and currencies, but not experience.</summary>
    public int GetPositionCount() => (BundledItems?.Count ?? 0) + (Lootboxes?.Count ?? 0) + (BundledVirtualCurrencies?.Count ?? 0);

    /// <summary>Returns the sum of both rewards. A list that only one of them has is shared, not copied.</summary>
    public RewardObject MergeReward(RewardObject? other)
    {
        if (other is null)
            return this;
        return new()
        {
            BundledItems = Join(BundledItems, other.BundledItems),
            Lootboxes = Join(Lootboxes, other.Lootboxes),
            BundledVirtualCurrencies = Add(BundledVirtualCurrencies, other.BundledVirtualCurrencies),
            AddExpirience = AddExpirience || other.AddExpirience,
            ExpirienceValue = (AddExpirience ? ExpirienceValue : 0) + (other.AddExpirience ? other.ExpirienceValue : 0),
        };
    }

    static List<string>? Join(List<string>? a, List<string>? b)
    {
        if (a is null)
            return b;
        return b is null ? a : [.. a, .. b];
    }

    static Dictionary<string, uint>? Add(Dictionary<string, uint>? a, Dictionary<string, uint>? b)
    {
        if (a is null || b is null)
            return a ?? b;
        var sum = new Dictionary<string, uint>(a);
        foreach (var (code, amount) in b)
            sum[code] = sum.GetValueOrDefault(code) + amount;
        return sum;
    }
}
