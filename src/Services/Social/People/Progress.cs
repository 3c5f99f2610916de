using Nimbo;

namespace ZarnServices;

/// <summary>
/// Experience and statistics that simulated players gain by playing. After a longer absence of the real players, this is made up for in one
/// step. One simulated player in three, a companion, stays close to a real one, so that they overtake each other from time to time.
/// </summary>
static class Progress
{
    const string Played = "played";
    static readonly TimeSpan Every = TimeSpan.FromMinutes(10);

    /// <summary>Maximum time that is made up for, so that nobody gets far ahead of a player who was on vacation.</summary>
    static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(2);

    /// <summary>Share of the day that a simulated player plays, for times that aren't simulated hour by hour.</summary>
    const double ShareOfDay = 0.08;

    const int MostLevels = 2;

    /// <summary>Number of items per hour that members put into their clan's chest, until it's full.</summary>
    const double PresentsAnHour = 0.3;

    const int FullChest = 20;

    /// <summary>Experience per race won.</summary>
    const int ExperienceOfWin = 130;

    /// <summary>Experience per kilometer driven.</summary>
    const int ExperienceOfKilometre = 22;

    /// <summary>How far a companion's experience swings around the real player's, as a share of it.</summary>
    const double Swing = 0.2;

    /// <summary>Minimum length of one swing.</summary>
    const int LeastSwingDays = 2;

    /// <summary>Maximum length of one swing.</summary>
    const int MostSwingDays = 6;

    /// <summary>Number of real players who have companions: those who were online last.</summary>
    const int MostFollowed = 5;

    const int WeeksKept = 4;

    public static void Begin(Database database, DateTime now)
    {
        new World(database).Set(Played, Database.ToMilliseconds(now));
        new Plans(database).Add(now + Every, 0, Deeds.Play);
    }

    /// <summary>Sets the statistics that match a player's experience.</summary>
    public static void Settle(Database database, string player, int experience)
    {
        var statistics = new Statistics(database);
        statistics.Set(player, StatisticNames.RacesWon, experience / ExperienceOfWin);
        statistics.Set(player, StatisticNames.Kilometres, experience / ExperienceOfKilometre);
    }

    public static void Play(PlayerCall call, DateTime now)
    {
        var world = new World(call.Database);
        var away = now - Database.FromMilliseconds(world.Get(Played));
        if (away < TimeSpan.Zero)
            away = Every;
        if (away > LongestAbsence)
            away = LongestAbsence;
        Begin(call.Database, now);

        var then = new PlayerCall("", call.Function, call.Database, call.Content, now, call.Random);
        var players = call.Database.Query(
            $"""
            SELECT id FROM players WHERE id <> {GameServerCalls.Account} AND id NOT IN (SELECT player FROM people)
            ORDER BY last_seen DESC, rowid LIMIT {MostFollowed}
            """,
            row => row.GetString(0)
        );
        var week = PlayerTime.WeekOf(world.Local(now));
        var there = People.Online(then).Select(person => person.Number).ToHashSet();
        var clans = new Dictionary<string, (int Wins, int Kilometres, int Experience)>();
        foreach (var person in People.All(call.Database))
        {
            var hours =
                away > Every * 3 ? away.TotalHours * ShareOfDay * (0.5 + call.Random.NextDouble())
                : there.Contains(person.Number) ? away.TotalHours
                : 0;
            if (hours <= 0)
                continue;
            var gained = Limit(
                then,
                person,
                person.IsCompanion && players.Count > 0
                    ? Follow(then, person, players[person.Number / 3 % players.Count], hours)
                    : (int)(person.Pace * hours)
            );
            var (wins, kilometres) = (Part(gained, ExperienceOfWin, call.Random), Part(gained, ExperienceOfKilometre, call.Random));
            Count(StatisticNames.Experience, gained);
            Count(StatisticNames.RacesWon, wins);
            Count(StatisticNames.RacesWonThisWeek, wins);
            Count(StatisticNames.Kilometres, kilometres);
            if (new Clans(then).MembershipOf(person.Player) is not { } member)
                continue;
            var sum = clans.GetValueOrDefault(member.Clan);
            clans[member.Clan] = (sum.Wins + wins, sum.Kilometres + kilometres, sum.Experience + gained);

            void Count(string statistic, int points)
            {
                if (points > 0)
                    CountedStatistics.Add(then, person.Player, statistic, points, week);
            }
        }
        foreach (var (clan, sum) in clans)
        {
            if (call.Random.NextDouble() < away.TotalHours * PresentsAnHour)
                FillChest(then, clan);
            ClanLevels.Add(then, new Clans(then).Get(clan), sum.Experience);
            ClanTasks.Count(then, clan, StatisticNames.RacesWon, sum.Wins);
            ClanTasks.Count(then, clan, StatisticNames.Kilometres, sum.Kilometres);
        }
        CountedStatistics.ForgetWeeksBefore(then, week - WeeksKept);
        call.Database.Execute($"DELETE FROM visits WHERE at < {now.AddDays(-1)}");
    }

    /// <summary>Lets a member put an item into the clan's chest, in the same way as a real player.</summary>
    static void FillChest(PlayerCall call, string clan)
    {
        var presents = call.Content.People.Clans.SelectMany(one => one.Chest).ToList();
        var givers = Gossip.SpeakersIn(call, clan);
        if (presents.Count == 0 || givers.Count == 0 || new KeptItems(call).Of(clan).Count >= FullChest)
            return;
        var giver = new PlayerCall(
            givers[call.Random.Next(givers.Count)].Player,
            call.Function,
            call.Database,
            call.Content,
            call.Now,
            call.Random
        );
        var part = giver.Belongings.Give(giver.Player, call.Content.Item(presents[call.Random.Next(presents.Count)]));
        ClanChestFunctions.TransferItemFromProfileToClan(giver, new() { ClanID = clan, ItemInstanceID = part.ItemInstanceId });
        var lines = call.Content.People.Presents;
        if (lines.Count > 0)
            Gossip.Say(giver, new() { Chat = clan, Text = lines[call.Random.Next(lines.Count)].Replace("{gift}", part.DisplayName) });
    }

    /// <summary>
    /// Returns the experience that a companion gains, toward a value that swings around the real player's. Nobody loses experience.
    /// </summary>
    static int Follow(PlayerCall call, Person person, string player, double hours)
    {
        var chance = person.Chance(5);
        var (days, phase) = (LeastSwingDays + (MostSwingDays - LeastSwingDays) * chance.NextDouble(), chance.NextDouble());
        var wave = Math.Sin(2 * Math.PI * ((call.Now - DateTime.UnixEpoch).TotalDays / days + phase));
        var aim = (call.Statistics.Get(player, Statistics.Experience) + ExperienceOfWin * 2) * (1 + Swing * wave);
        var missing = aim - call.Statistics.Get(person.Player, Statistics.Experience);
        // Companions who are behind play more, those who are ahead play less.
        return (int)Math.Clamp(missing, person.Pace * hours * 0.1, person.Pace * hours * 4);
    }

    static int Limit(PlayerCall call, Person person, int gained)
    {
        var table = call.Content.Levels.Table ?? [];
        var before = Levels.Of(call, person.Player);
        var last = before.CurrentLevel + MostLevels;
        return last < table.Count ? Math.Clamp(gained, 0, table[last].Expirience - 1 - before.CurrentExp) : gained;
    }

    /// <summary>Returns the number of whole units. The remainder may add one at random, so short steps add up to the same total.</summary>
    static int Part(int gained, int unit, Random random) => gained / unit + (random.Next(unit) < gained % unit ? 1 : 0);
}
