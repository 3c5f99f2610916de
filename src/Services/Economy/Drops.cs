using Nimbo;

namespace ZarnServices;

/// <summary>Draws the contents of loot boxes.</summary>
static class Drops
{
    /// <summary>Each slot yields one of its items or currencies, or nothing if its drop chance (0 to 1) fails.</summary>
    public static RewardObject Draw(LootBoxEntity box, Random random)
    {
        var drawn = new RewardObject { BundledItems = [], BundledVirtualCurrencies = [] };
        foreach (var slot in box.Slots ?? [])
        {
            if (slot.DropBehavior == DropBehavior.BY_CHANGE && random.NextDouble() >= slot.DropChance)
                continue;
            if (slot is { SlotDropType: SlotDropType.ITEM, ItemsToDrop: { Count: > 0 } items })
                drawn.BundledItems.Add(random.Draw(items, item => item.Weight).ItemID);
            if (slot is not { SlotDropType: SlotDropType.CURRENCY, CurrenciesToDrop: { Count: > 0 } currencies })
                continue;
            var currency = currencies[random.Next(currencies.Count)];
            drawn.BundledVirtualCurrencies[currency.CurrencyCode] =
                drawn.BundledVirtualCurrencies.GetValueOrDefault(currency.CurrencyCode) + (uint)AmountOf(currency, random);
        }
        return drawn;
    }

    static int AmountOf(DropCurrency currency, Random random) =>
        currency is { DropType: CurrencyDropType.VALUE_DROP_CHANCE, DropTable: { Count: > 0 } amounts }
            ? random.Draw(amounts, amount => amount.Weight).Amount
            : random.Next(currency.Min, currency.Max + 1);
}
