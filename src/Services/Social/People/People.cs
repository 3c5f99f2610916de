using Nimbo;

namespace ZarnServices;

/// <summary>
/// Players whom the game plays. They act through the same functions as everybody, at the time that they had planned;
/// here the functions tell them what they hear, and ask who they are.
/// </summary>
static class People
{
    public static bool Include(PlayerCall call, string player) =>
        call.Database.Number($"SELECT COUNT(*) FROM people WHERE player = {player}") > 0;

    public static Person? Find(PlayerCall call, string player) =>
        call.Database.First($"SELECT number, player FROM people WHERE player = {player}", Read);

    public static Person? Find(PlayerCall call, int number) =>
        call.Database.First($"SELECT number, player FROM people WHERE number = {number}", Read);

    public static List<Person> All(Database database) => database.Query($"SELECT number, player FROM people ORDER BY number", Read);

    static Person Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(row.GetInt32(0), row.GetString(1));

    /// <summary>By number, so that chance draws the same ones in every file.</summary>
    public static List<Person> Online(PlayerCall call)
    {
        var local = new World(call.Database).Local(call.Now);
        return All(call.Database).FindAll(person => person.IsOnline(local, call.Content.People.Names.Count));
    }

    /// <summary>Null for a real player.</summary>
    public static (bool IsOnline, DateTime LastSeen)? Hours(PlayerCall call, string player)
    {
        if (Find(call, player) is not { } person)
            return null;
        var (world, count) = (new World(call.Database), call.Content.People.Names.Count);
        var local = world.Local(call.Now);
        return (person.IsOnline(local, count), world.Utc(person.LastSeen(local, count)));
    }

    /// <summary>Who is there and about as far as the player.</summary>
    public static List<string> ToPlayWith(PlayerCall call, string player, int count)
    {
        var level = call.Statistics.Get(player, Statistics.Experience);
        var near = Online(call)
            .OrderBy(person => Math.Abs(call.Statistics.Get(person.Player, Statistics.Experience) - level))
            .Take(count * 3)
            .ToArray();
        call.Random.Shuffle(near);
        return [.. near.Take(count).Select(person => person.Player)];
    }

    // ---- What they hear ----

    /// <summary>A real player is there; once in each session of the game.</summary>
    public static void Welcome(PlayerCall call)
    {
        if (call.Content.People.Names.Count == 0)
            return;
        new World(call.Database).MoveTo(PlayerTime.Of(call).Offset);
        if (new Clans(call).MembershipOf(call.Player) is { } member)
            new Clans(call).LetRealPlayerLead(member.Clan);
        Company.Seek(call);
    }

    /// <summary>A real player looks into a chat, for the first time since then.</summary>
    public static void Watch(PlayerCall call, Room room, DateTime before)
    {
        if (room.Kind != RoomKind.Private && call.Content.People.Talks.Count > 0)
            Gossip.Watch(call, room);
    }

    public static void Hear(PlayerCall call, Room room, ChatMessage message)
    {
        if (call.Content.People.Answers.Count > 0 && !Include(call, call.Player))
            Answering.Plan(call, room, message);
    }

    public static void HearFriendRequest(PlayerCall call, string receiver)
    {
        if (Find(call, receiver) is { } person && !Include(call, call.Player))
            Company.PlanAnswer(call, person, Deeds.AnswerFriend, call.Player);
    }

    public static void HearInvitation(PlayerCall call, string invited, string clan)
    {
        if (Find(call, invited) is { } person && !Include(call, call.Player))
            Company.PlanAnswer(call, person, Deeds.AnswerInvitation, clan);
    }

    /// <summary>Somebody wants to join a clan; who may accept him there, does.</summary>
    public static void HearRequest(PlayerCall call, string clan)
    {
        if (!Include(call, call.Player))
            Company.PlanWelcome(call, clan);
    }

    public static void MeetClan(PlayerCall call, string clan)
    {
        if (!Include(call, call.Player))
            Company.Apply(call, clan);
    }

    /// <summary>A new member says hello.</summary>
    public static void Arrive(PlayerCall call, string player, string clan)
    {
        if (call.Content.People.Arrivals.Count > 0 && Find(call, player) is { } person)
            Company.Greet(call, person, clan);
    }

    // ---- Living ----

    /// <summary>
    /// Everything that was planned until now, in a transaction of its own. Two processes never do a deed twice, and who
    /// moves the clock finds the time lived through.
    /// </summary>
    public static void Live(Database database, BackendContent content, DateTime now, Random random)
    {
        if (content.People.Names.Count == 0)
            return;
        var (plans, world) = (new Plans(database), new World(database));
        // A clock that was set back: what was planned comes as soon as it would have.
        var isAhead = world.LastLookAt > now + LongestDisagreement;
        if (!isAhead && !plans.IsDue(now))
            return;
        using var transaction = database.Begin(TransactionKind.Light);
        if (isAhead)
            plans.Move(now - world.LastLookAt);
        world.LookAt(now);
        for (var i = 0; i < MostDeedsAtOnce && plans.Take(now) is { } plan; i++)
            Deeds.Do(plan, database, content, now, random);
        transaction.Commit();
    }

    /// <summary>Between two processes on one folder.</summary>
    static readonly TimeSpan LongestDisagreement = TimeSpan.FromMinutes(10);
    const int MostDeedsAtOnce = 200;
}
