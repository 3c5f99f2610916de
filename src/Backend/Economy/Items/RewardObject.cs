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

    public bool IsEmpty() => GetPositionCount() == 0 && (!AddExpirience || ExpirienceValue <= 0);

    /// <summary>Experience isn't a position.</summary>
    public int GetPositionCount() => (BundledItems?.Count ?? 0) + (Lootboxes?.Count ?? 0) + (BundledVirtualCurrencies?.Count ?? 0);

    /// <summary>Both together. Lists that only one side has are shared, not copied.</summary>
    public RewardObject MergeReward(RewardObject? other) =>
        other is null
            ? this
            : new()
            {
                BundledItems = Join(BundledItems, other.BundledItems),
                Lootboxes = Join(Lootboxes, other.Lootboxes),
                BundledVirtualCurrencies = Add(BundledVirtualCurrencies, other.BundledVirtualCurrencies),
                AddExpirience = AddExpirience || other.AddExpirience,
                ExpirienceValue = (AddExpirience ? ExpirienceValue : 0) + (other.AddExpirience ? other.ExpirienceValue : 0),
            };

    static List<string>? Join(List<string>? a, List<string>? b) =>
        a is null ? b
        : b is null ? a
        : [.. a, .. b];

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
