using Nimbo;

namespace ZarnServices;

/// <summary>
/// How simulated players approach real ones: they send friend requests, write first, invite them to a clan, and join theirs.
/// </summary>
static class Company
{
    const string Introduced = "people.introduced";

    sealed class Introduction
    {
        public bool IsDone;
        public DateTime LastLetter;
    }

    /// <summary>What happens in a player's first hour, each at a random minute of its span. The spans don't overlap.</summary>
    static readonly (string Deed, int From, int To)[] FirstHour =
    [
        (Deeds.Befriend, 4, 9),
        (Deeds.InviteToClan, 14, 24),
        (Deeds.Befriend, 30, 50),
    ];

    const int LeastAnswerSeconds = 5;
    const int MostAnswerSeconds = 40;
    const int LeastMinutesToAnswer = 1;
    const int MostMinutesToAnswer = 20;

    /// <summary>Minimum time between two conversations that friends begin.</summary>
    static readonly TimeSpan Quiet = TimeSpan.FromHours(20);

    /// <summary>Minutes after which the first simulated players find a new clan.</summary>
    static readonly int[] FirstApplicants = [2, 12, 45];

    /// <summary>Minimum time until another one finds the clan.</summary>
    const int LeastHoursToNext = 5;

    /// <summary>Maximum time until another one finds the clan.</summary>
    const int MostHoursToNext = 11;

    /// <summary>Number of unanswered requests to a clan beyond which no more are sent.</summary>
    const int PatientApplicants = 5;

    /// <summary>Simulated players take at most one in this many places of a clan. The others are for real players.</summary>
    const int PlacesToEach = 3;

    // ---- A player who is there ----

    public static void Seek(PlayerCall call)
    {
        var state = call.State<Introduction>(Introduced);
        var plans = new Plans(call.Database);
        if (!state.IsDone)
        {
            state.IsDone = true;
            var strangers = People.Online(call).ToArray();
            call.Random.Shuffle(strangers);
            var hosts = strangers.Where(person => new Clans(call).MembershipOf(person.Player) is not null).ToList();
            for (var i = 0; i < FirstHour.Length && i < strangers.Length; i++)
            {
                var person = FirstHour[i].Deed == Deeds.InviteToClan && hosts.Count > 0 ? hosts[0] : strangers[i];
                plans.Add(
                    call.Now.AddMinutes(FirstHour[i].From + (FirstHour[i].To - FirstHour[i].From) * call.Random.NextDouble()),
                    person.Number,
                    FirstHour[i].Deed,
                    call.Player
                );
            }
            state.LastLetter = call.Now;
        }
        else if (call.Now - state.LastLetter > Quiet && FriendWhoIsThere(call) is { } friend)
        {
            state.LastLetter = call.Now;
            plans.Add(call.Now.AddMinutes(2 + 10 * call.Random.NextDouble()), friend.Number, Deeds.Write, call.Player);
        }
        else
            return;
        call.SaveState(Introduced, state);
    }

    static Person? FriendWhoIsThere(PlayerCall call)
    {
        var friends = new Friendships(call).Of(call.Player);
        var there = People.Online(call).FindAll(person => friends.Contains(person.Player));
        return there.Count > 0 ? there[call.Random.Next(there.Count)] : null;
    }

    public static void Write(PlayerCall call, string player)
    {
        var content = call.Content.People;
        if (content.Openings.Count == 0 || People.Find(call, call.Player) is not { } person)
            return;
        var index = call.Random.Next(content.Openings.Count);
        Gossip.Say(
            call,
            new()
            {
                Chat = PrivateChatID.Of(call.Player, player),
                Id = $"opening{index}",
                Text = new Subject(content, call.Random).Fill(content.Openings[index], person, call.Players.Get(player).DisplayName),
            }
        );
    }

    // ---- Answers ----

    /// <summary>Returns null if the simulated player is online, otherwise a time shortly after they come online again.</summary>
    public static DateTime? WhenThere(PlayerCall call, Person person, int leastMinutes, int mostMinutes)
    {
        var (world, count) = (new World(call.Database), call.Content.People.Names.Count);
        var local = world.Local(call.Now);
        if (person.IsOnline(local, count))
            return null;
        var step = TimeSpan.FromMinutes(10);
        while (!person.IsOnline(local, count))
            local += step;
        return world.Utc(local).AddMinutes(leastMinutes + (mostMinutes - leastMinutes) * call.Random.NextDouble());
    }

    public static void PlanAnswer(PlayerCall call, Person person, string deed, string about) =>
        new Plans(call.Database).Add(
            WhenThere(call, person, LeastMinutesToAnswer, MostMinutesToAnswer)
                ?? call.Now.AddSeconds(call.Random.Next(LeastAnswerSeconds, MostAnswerSeconds)),
            person.Number,
            deed,
            about
        );

    public static void AnswerFriend(PlayerCall call, string player)
    {
        if (People.Find(call, call.Player) is { LikesCompany: true })
            FriendFunctions.AcceptFriendRequest(call, new() { FriendProfileID = player });
        else
            FriendFunctions.DeclineFriendRequest(call, new() { FriendProfileID = player });
    }

    // ---- Clans ----

    public static void PlanWelcome(PlayerCall call, string clan)
    {
        var officers = new Clans(call)
            .MembersOf(clan)
            .Where(member => call.Content.Clans.HasPermissionForAction(member.Role, ClanRolePermission.ACCEPT_JOIN_REQUEST))
            .Select(member => People.Find(call, member.Player))
            .OfType<Person>()
            .OrderBy(person => person.Number)
            .ToList();
        if (officers.Count > 0)
            new Plans(call.Database).Add(
                call.Now.AddSeconds(call.Random.Next(LeastAnswerSeconds, MostAnswerSeconds)),
                officers[call.Random.Next(officers.Count)].Number,
                Deeds.AnswerRequest,
                call.Player
            );
    }

    public static void AnswerRequest(PlayerCall call, string player)
    {
        if (new Clans(call).MembershipOf(call.Player) is { } own)
            ClanOfficeFunctions.AcceptClanJoinRequest(call, new() { ClanID = own.Clan, ProfileIDToJoin = player });
    }

    /// <summary>Lets simulated players find a real player's new clan: the first ones within minutes, then a few each day.</summary>
    public static void Apply(PlayerCall call, string clan)
    {
        foreach (var minutes in FirstApplicants)
            Apply(call, clan, TimeSpan.FromMinutes(minutes + call.Random.NextDouble()));
    }

    static void Apply(PlayerCall call, string clan, TimeSpan after)
    {
        var free = People.All(call.Database).FindAll(person => new Clans(call).MembershipOf(person.Player) is null);
        if (free.Count > 0)
            new Plans(call.Database).Add(call.Now + after, free[call.Random.Next(free.Count)].Number, Deeds.JoinClan, clan);
    }

    public static void JoinClan(PlayerCall call, string clan)
    {
        if (new Clans(call).Find(clan) is not { } found)
            return;
        if (!new Plans(call.Database).Has(Deeds.JoinClan, clan))
            Apply(call, clan, TimeSpan.FromHours(call.Random.Next(LeastHoursToNext, MostHoursToNext) + call.Random.NextDouble()));
        // The simulated player may have joined another clan in the meantime.
        if (new Clans(call).MembershipOf(call.Player) is not null)
            return;
        if (
            new Clans(call).MembersOf(clan).Count(member => People.Include(call, member.Player))
            >= call.Content.Clans.GetClanMemberCount() / PlacesToEach
        )
            return;
        if (found.Visibility == ClanVisibility.OPEN)
            ClanFunctions.JoinToClan(call, new() { ClanID = clan });
        else if (
            call.Database.Number($"SELECT COUNT(*) FROM clan_requests WHERE clan = {clan} AND expires > {call.Now}") < PatientApplicants
        )
            ClanFunctions.SendClanJoinRequest(call, new() { ClanID = clan });
    }

    public static void Greet(PlayerCall call, Person person, string clan)
    {
        var content = call.Content.People;
        var index = call.Random.Next(content.Arrivals.Count);
        new Plans(call.Database).Add(
            call.Now.AddSeconds(call.Random.Next(LeastAnswerSeconds, MostAnswerSeconds)),
            person.Number,
            Deeds.Say,
            clan,
            new Saying
            {
                Chat = clan,
                Id = $"arrival{index}",
                Text = new Subject(content, call.Random).Fill(content.Arrivals[index], person, ""),
            }
        );
    }
}
