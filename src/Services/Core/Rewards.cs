using Nimbo;

namespace ZarnServices;

/// <summary>Gives what a reward promises.</summary>
static class Rewards
{
    public static GrantRewardResult Grant(PlayerCall call, RewardObject reward)
    {
        var result = new GrantRewardResult { OriginReward = reward, GrantedInstances = [], GrantedCurrencies = [] };
        foreach (var id in (reward.BundledItems ?? []).Concat(reward.Lootboxes ?? [])) GiveItem(call, id, result);
        GiveMoney(call, reward.BundledVirtualCurrencies, result);
        if (reward is { AddExpirience: true, ExpirienceValue: > 0 }) Levels.Add(call, reward.ExpirienceValue);
        return result;
    }

    /// <summary>Of a pack its contents.</summary>
    static void GiveItem(PlayerCall call, string id, GrantRewardResult result)
    {
        var item = call.Content.Item(id);
        if (item.Bundle is not { } pack)
        {
            result.GrantedInstances!.Add(call.Belongings.Give(call.Player, item));
            return;
        }
        foreach (var content in pack.BundledItems ?? []) GiveItem(call, content, result);
        GiveMoney(call, pack.BundledVirtualCurrencies, result);
    }

    static void GiveMoney(PlayerCall call, Dictionary<string, uint>? money, GrantRewardResult result)
    {
        foreach (var (code, amount) in money ?? [])
        {
            call.Wallet.Add(call.Player, code, (int)amount);
            result.GrantedCurrencies![code] = result.GrantedCurrencies.GetValueOrDefault(code) + amount;
        }
    }
}
