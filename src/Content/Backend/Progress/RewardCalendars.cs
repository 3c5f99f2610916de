using Nimbo;

namespace ZarnContent;

/// <summary>The two reward calendars, with a reward for each day. Everybody has the first one; the second one is for sale.</summary>
static class RewardCalendars
{
    const string Daily = "dailylogin";
    const string Bought = "vipweek";
    const uint BoughtGold = 90;

    /// <summary>Players don't lose the reward of a missed day: it waits for them.</summary>
    public static List<CalendarInstance> Make(Gifts gifts) =>
        [
            Week(
                Daily,
                "Daily Login",
                "A reward for every day",
                Reward.Cash(500),
                gifts.RewardOf("eng21", 2),
                Reward.Gold(5),
                Reward.Cash(1000),
                gifts.RewardOf("tr31", 2),
                Reward.Gold(10),
                Reward.Gems(3)
            ),
            Paid(
                Week(
                    Bought,
                    "VIP Week",
                    "Seven days of extra rewards",
                    Reward.Cash(3000),
                    gifts.RewardOf("eng41", 3),
                    Reward.Cash(4000),
                    gifts.RewardOf("gr41", 3),
                    Reward.Cash(5000),
                    gifts.RewardOf("exh51", 3),
                    Reward.Gems(5)
                )
            ),
        ];

    /// <summary>The catalog "NimboCalendar".</summary>
    public static List<CatalogItem> MakeCatalog() =>
        [
            new()
            {
                ItemId = Bought,
                DisplayName = "VIP Week",
                VirtualCurrencyPrices = new() { ["GD"] = BoughtGold },
            },
        ];

    static CalendarInstance Week(string id, string name, string description, params RewardObject[] days) =>
        new()
        {
            ID = id,
            DisplayName = name,
            Description = description,
            Enabled = true,
            Looped = true,
            NoPenalty = true,
            DontIncrementIndexWhenSkipping = true,
            Template = CalendarTemplate.WEEKLY_TEMPLATE,
            WeekTemplate = new() { Position = [.. days.Select((reward, i) => new CalendarPosition { Position = i, Reward = reward })] },
        };

    static CalendarInstance Paid(CalendarInstance calendar)
    {
        calendar.Activation = ActivationType.BY_PURCHASE;
        calendar.Looped = false;
        calendar.Price = new() { CurrencyID = "GD", CurrencyValue = (int)BoughtGold };
        return calendar;
    }
}
