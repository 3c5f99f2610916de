using Nimbo;

namespace ZarnServices;

/// <summary>
/// Statistics that the service counts itself. A weekly one gets a new row each week, so the previous leaderboard stays available.
/// </summary>
static class CountedStatistics
{
    const char WeekMark = '#';
    const int MaxNameLength = 60;
    const int MaxNames = 100;

    static readonly string[] names =
    [
        StatisticNames.Experience,
        StatisticNames.RacesWon,
        StatisticNames.RacesWonThisWeek,
        StatisticNames.Kilometres,
        StatisticNames.MinutesPlayed,
        StatisticNames.ParkingLevels,
        StatisticNames.StoryTime,
    ];

    public static bool IsWeekly(string name) => name == StatisticNames.RacesWonThisWeek;

    /// <summary>Returns the name under which the statistic is stored.</summary>
    public static string Key(string name, int week) => IsWeekly(name) ? $"{name}{WeekMark}{week}" : name;

    public static bool IsCounted(string stored) => names.Contains(stored.Split(WeekMark)[0]);

    /// <summary>Returns the name that players see, or null if the week is over.</summary>
    public static string? NameOf(string stored, int week)
    {
        if (stored.Split(WeekMark) is [var name, var number])
            return number == week.ToString(System.Globalization.CultureInfo.InvariantCulture) ? name : null;
        return stored;
    }

    /// <param name="known">Statistics that the player or clan already has.</param>
    public static string CheckWritable(string name, ICollection<string> known)
    {
        if (name.Length is 0 or > MaxNameLength || name.Contains(WeekMark) || known.Count >= MaxNames && !known.Contains(name))
            throw new Refusal("There's no such statistic.", ErrorCode.INVALID_INPUT);
        if (IsCounted(name))
            throw new Refusal("The service counts that itself.", ErrorCode.ACTION_BLOCKED);
        return name;
    }

    public static void ForgetWeeksBefore(PlayerCall call, int week)
    {
        var (first, last) = (Key(StatisticNames.RacesWonThisWeek, 0), Key(StatisticNames.RacesWonThisWeek, week));
        call.Database.Execute($"DELETE FROM statistics WHERE name >= {first} AND name < {last}");
        call.Database.Execute($"DELETE FROM clan_statistics WHERE name >= {first} AND name < {last}");
    }

    /// <summary>Advances the statistics of the player, and of the player's clan, that depend on a task.</summary>
    public static void Count(PlayerCall call, string taskOrCategory, int points)
    {
        if (!call.Content.StatisticsOf.TryGetValue(taskOrCategory, out var counted))
            return;
        var week = PlayerTime.Of(call).NumberOf(DatePeriod.Week);
        var clan = new Clans(call).MembershipOf(call.Player)?.Clan;
        foreach (var name in counted)
        {
            AddToPlayer(call, call.Player, name, points, week);
            if (clan is not null)
                AddToClan(call, clan, name, points, week);
        }
    }

    public static void AddToPlayer(PlayerCall call, string player, string name, int points, int week) =>
        call.Database.Execute(
            $"""
            INSERT INTO statistics (player, name, value) VALUES ({player}, {Key(name, week)}, {points})
            ON CONFLICT DO UPDATE SET value = MIN(value + excluded.value, {int.MaxValue})
            """
        );

    public static void AddToClan(PlayerCall call, string clan, string name, int points, int week) =>
        call.Database.Execute(
            $"""
            INSERT INTO clan_statistics (clan, name, value) VALUES ({clan}, {Key(name, week)}, {points})
            ON CONFLICT DO UPDATE SET value = MIN(value + excluded.value, {int.MaxValue})
            """
        );
}
