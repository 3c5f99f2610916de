using System.Security.Cryptography;
using Nimbo;

namespace ZarnServices;

/// <summary>A clan's chest: the money and items that its members share.</summary>
sealed class ClanChest(PlayerCall call, string clan)
{
    public Dictionary<string, int> Money()
    {
        var amounts = call
            .Database.Query($"SELECT code, amount FROM clan_money WHERE clan = {clan}", row => (row.GetString(0), row.GetInt32(1)))
            .ToDictionary();
        return call.Content.StartBalances.Keys.ToDictionary(code => code, amounts.GetValueOrDefault);
    }

    /// <summary>Returns the new balance.</summary>
    public int Change(string code, int by)
    {
        if (!call.Content.StartBalances.ContainsKey(code))
            throw new Refusal("There's no such currency.", ErrorCode.INVALID_INPUT);
        var next = Money()[code] + (long)by;
        if (next < 0)
            throw new Refusal("The clan doesn't have that much money.", ErrorCode.INSUFFICIENT_FUNDS);
        if (next > int.MaxValue)
            throw new Refusal("Nobody can own that much.", ErrorCode.INVALID_INPUT);
        call.Database.Execute($"INSERT OR REPLACE INTO clan_money (clan, code, amount) VALUES ({clan}, {code}, {next})");
        call.Wallet.Record(clan, code, by);
        return (int)next;
    }

    /// <summary>Puts a reward into the chest, and unpacks packs.</summary>
    public GrantRewardResult Grant(RewardObject reward)
    {
        var result = new GrantRewardResult
        {
            OriginReward = reward,
            GrantedInstances = [],
            GrantedCurrencies = [],
        };
        foreach (var id in reward.BundledItems ?? [])
            Put(call.Content.Item(id), result);
        Put(reward.BundledVirtualCurrencies, result);
        return result;
    }

    void Put(CatalogItem item, GrantRewardResult result)
    {
        if (item.Bundle is { } pack)
        {
            foreach (var content in pack.BundledItems ?? [])
                Put(call.Content.Item(content), result);
            Put(pack.BundledVirtualCurrencies, result);
            return;
        }
        var made = new ItemInstance
        {
            ItemId = item.ItemId,
            ItemInstanceId = RandomNumberGenerator.GetHexString(16),
            CatalogVersion = FabItems.Catalog,
            DisplayName = item.DisplayName,
            ItemClass = item.ItemClass,
            PurchaseDate = call.Now,
            RemainingUses = item.Consumable?.UsageCount is > 0 and var count ? (int)count : null,
        };
        new ItemsInTransit(call).Store(clan, clan, made);
        result.GrantedInstances!.Add(made);
    }

    void Put(Dictionary<string, uint>? money, GrantRewardResult result)
    {
        foreach (var (code, amount) in money ?? [])
        {
            Change(code, (int)amount);
            result.GrantedCurrencies![code] = result.GrantedCurrencies.GetValueOrDefault(code) + amount;
        }
    }
}
