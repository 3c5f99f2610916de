using Nimbo;

namespace ZarnServices;

/// <summary>
/// Adds the simulated players to a database that has none yet, even if real players have already used it. An existing account with a
/// simulated player's name is reused if nobody can sign in to it.
/// </summary>
static class SimulatedPlayerSetup
{
    const int Seed = 2024;

    /// <summary>Added to the best real player's experience, so that the companions of a beginner have some, too.</summary>
    const int FirstExperience = 500;

    const int MinFriends = 2;
    const int MaxFriends = 6;

    public static void Arrive(Database database, BackendContent content, DateTime now)
    {
        if (content.SimulatedPlayers.Names.Count == 0)
            return;
        var random = new Random(Seed);
        var best = (int)
            database.Number(
                $"""
                SELECT COALESCE(MAX(value), 0) FROM statistics WHERE name = {Statistics.Experience}
                AND player IN (SELECT player FROM identities UNION SELECT id FROM players WHERE username <> '')
                """
            );
        var people = content.SimulatedPlayers.Names.Select((name, i) => Settle(database, content, name, i + 1, best, now, random)).ToList();
        MakeFriends(database, content, people, now, random);
        foreach (var clan in content.SimulatedPlayers.Clans)
            Found(database, content, clan, people, now, random);
        Progress.Begin(database, now);
    }

    static string Settle(Database database, BackendContent content, string name, int number, int best, DateTime now, Random random)
    {
        var players = new Players(database, now);
        var (person, share) = (new SimulatedPlayer(number, ""), random.NextDouble());
        var experience = person.IsCompanion
            ? (int)((best + FirstExperience) * (0.6 + 0.6 * share))
            : (int)(Math.Sqrt(share) * Progress.TopOf(person)); // The higher they are, the slower they rise.
        var avatars = content.Avatars.Avatars.FindAll(avatar => !avatar.Purchasable);
        var avatar = avatars.Count > 0 ? avatars[random.Next(avatars.Count)].ID : "";

        var id = Known(database, players, name);
        if (id is null)
        {
            id = players.Create(content);
            players.SetDisplayName(id, FreeName(name, content.SimulatedPlayers.Names, players));
            players.SetAvatarId(id, avatar);
            new Statistics(database).Set(id, Statistics.Experience, experience);
        }
        else
            experience = new Statistics(database).Get(id, Statistics.Experience);
        Progress.Settle(database, id, experience);
        Progress.SettleWeek(database, new SimulatedPlayer(number, id), experience, now);
        database.Execute($"INSERT INTO people (number, player) VALUES ({number}, {id})");
        return id;
    }

    /// <summary>Returns the name, or a variant with a number if a real player already uses it.</summary>
    static string FreeName(string name, List<string> names, Players players)
    {
        var free = name;
        for (var i = 2; players.FindByDisplayName(free) is not null || free != name && names.Contains(free); i++)
            free = $"{name} {i}";
        return free;
    }

    /// <summary>Returns an existing account of that name that nobody can sign in to, from before there were simulated players.</summary>
    static string? Known(Database database, Players players, string name) =>
        players.FindByDisplayName(name) is { Username: "" } player
        && database.Number($"SELECT COUNT(*) FROM identities WHERE player = {player.Id}") == 0
            ? player.Id
            : null;

    static void MakeFriends(Database database, BackendContent content, List<string> people, DateTime now, Random random)
    {
        foreach (var person in people)
            for (var i = random.Next(MinFriends, MaxFriends); i > 0; i--)
            {
                var since = now.AddDays(-random.Next(200));
                var friends = new Friendships(new PlayerCall(person, "settle", database, content, since, random));
                var other = people[random.Next(people.Count)];
                if (other != person)
                    friends.Add(person, other);
            }
    }

    static void Found(Database database, BackendContent content, ClanSetup setup, List<string> people, DateTime now, Random random)
    {
        var clans = new Clans(new PlayerCall("", "settle", database, content, now.AddDays(-random.Next(30, 200)), random));
        var clan = clans.Add(setup.Name, setup.Description, setup.Visibility, setup.Badge, []);
        database.Execute($"UPDATE clans SET experience = {setup.Experience} WHERE id = {clan}");
        var free = people.FindAll(person => clans.MembershipOf(person) is null);
        for (var i = 0; i < setup.Members && free.Count > 0; i++)
        {
            var member = free[random.Next(free.Count)];
            free.Remove(member);
            new Clans(new PlayerCall(member, "settle", database, content, now.AddDays(-30 + i), random)).Join(
                clan,
                member,
                i switch
                {
                    0 => ClanMetaData.AdminRoleID,
                    < 3 => ClanRoles.Officers,
                    _ => ClanMetaData.MemberRoleID,
                }
            );
        }
        database.Execute($"DELETE FROM messages WHERE chat = {clan}"); // Remove the announcements of new members.
        database.Execute(
            $"""
            INSERT INTO clan_statistics (clan, name, value) SELECT {clan}, s.name, SUM(s.value) FROM statistics s
            JOIN clan_members m ON m.player = s.player WHERE m.clan = {clan} GROUP BY s.name
            """
        );
        new ClanChest(new PlayerCall("", "settle", database, content, now, random), clan).Grant(new() { BundledItems = [.. setup.Chest] });
    }
}
