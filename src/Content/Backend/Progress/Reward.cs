using Nimbo;

namespace ZarnContent;

/// <summary>Shorthand for the reward tables.</summary>
static class Reward
{
    public static RewardObject Cash(uint amount) => Money("CR", amount);

    public static RewardObject Gold(uint amount) => Money("GD", amount);

    public static RewardObject Gems(uint amount) => Money("UQ", amount);

    public static RewardObject Items(params string[] items) => new() { BundledItems = [.. items] };

    public static RewardObject And(this RewardObject one, RewardObject other) => one.MergeReward(other);

    static RewardObject Money(string code, uint amount) => new() { BundledVirtualCurrencies = new() { [code] = amount } };
}
