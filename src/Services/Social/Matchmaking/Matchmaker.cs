using Nimbo;

namespace ZarnServices;

/// <summary>Forms matches from the players who search in one queue. If too few real players come, simulated ones join.</summary>
sealed class Matchmaker(PlayerCall call, MatchmakingQueueConfig queue)
{
    static readonly TimeSpan TimeForPlayers = TimeSpan.FromSeconds(10);

    readonly Tickets tickets = new(call);

    public void Work()
    {
        var waiting = tickets.Waiting(queue.Name);
        while (waiting.Count > 0)
        {
            var group = GroupOf(waiting[0], waiting);
            if (IsComplete(waiting[0], group))
            {
                Start(group);
                waiting.RemoveAll(group.Contains);
            }
            // Somebody who waits for friends doesn't hold up the others.
            else if (waiting[0].Wishes.Members.Count > 0)
                waiting.RemoveAt(0);
            else
                waiting.RemoveAll(group.Contains);
        }
    }

    List<Ticket> GroupOf(Ticket first, List<Ticket> waiting)
    {
        if (first.Wishes.Members.Count > 0)
            return [first, .. waiting.Where(one => one != first && first.Wishes.Members.Contains(one.Player) && Accepts(one, first))];
        var group = new List<Ticket> { first };
        foreach (var one in waiting.Skip(1))
            if (group.Count < queue.MaxMatchSize && one.Wishes.Members.Count == 0 && group.TrueForAll(other => Fit(one, other)))
                group.Add(one);
        return group;

        // Players who have named others play only with those. All other players accept anybody.
        static bool Accepts(Ticket one, Ticket first) => one.Wishes.Members.Count == 0 || one.Wishes.Members.Contains(first.Player);
    }

    bool IsComplete(Ticket first, List<Ticket> group)
    {
        if (first.Wishes.Members.Count == 0)
            return group.Count == queue.MaxMatchSize
                || call.Now - first.Created >= TimeForPlayers && call.Content.SimulatedPlayers.Names.Count > 0;
        // Simulated players that the player has invited join after a while.
        var missing = first
            .Wishes.Members.Where(player =>
                player != first.Player
                && !group.Exists(one => one.Player == player)
                && !(SimulatedPlayers.Include(call, player) && call.Now - first.Created >= TimeForPlayers)
            )
            .ToList();
        if (missing.Count > 0)
            tickets.SetStatus(first, MatchmakingUtils.StatusWaitingForPlayers);
        return missing.Count == 0;
    }

    bool Fit(Ticket one, Ticket other)
    {
        var (a, b) = (one.Wishes.Attributes, other.Wishes.Attributes);
        return a.LevelEquality == b.LevelEquality
            && a.MatchmakingStringEquality == b.MatchmakingStringEquality
            && Near(a.LevelDifference, b.LevelDifference, NimboConstants.LevelDifferenceRuleName)
            && Near(a.ValueDifference, b.ValueDifference, NimboConstants.ValueDifferenceRuleName);

        bool Near(double? x, double? y, string rule) =>
            queue.DifferenceRules?.Find(one => one.Name == rule) is not { } limit
            || x is null
            || y is null
            || Math.Abs(x.Value - y.Value) <= limit.Difference;
    }

    void Start(List<Ticket> group)
    {
        var asked = group[0].Wishes.Members;
        List<(string Player, NimboPlayerAttributes Attributes)> members = [.. group.Select(one => (one.Player, one.Wishes.Attributes))];
        IEnumerable<string> people =
            asked.Count > 0
                ? asked.Where(player => !group.Exists(one => one.Player == player))
                : SimulatedPlayers.ToPlayWith(call, group[0].Player, queue.MaxMatchSize - group.Count);
        members.AddRange(people.Select(player => (player, As(player, group[0].Wishes.Attributes))));

        var match = new GetMatchResult
        {
            MatchId = NewId(),
            Members =
            [
                .. members.Select(
                    (member, i) =>
                        new MatchmakingPlayerWithTeamAssignment
                        {
                            Entity = new() { Id = call.Players.Get(member.Player).EntityId, Type = NimboConstants.EntityPlayerType },
                            Attributes = new() { DataObject = member.Attributes },
                            // Alternate the teams, so that those who searched longest don't all play on one side.
                            TeamId = queue.Teams is { Count: > 0 } teams ? teams[i % teams.Count].Name : "",
                        }
                ),
            ],
        };
        tickets.Add(match, queue.Name);
        foreach (var ticket in group)
            tickets.SetStatus(ticket, MatchmakingUtils.StatusMatched, match.MatchId);
    }

    /// <summary>Gives a simulated player attributes that fit the other player's.</summary>
    static NimboPlayerAttributes As(string player, NimboPlayerAttributes other) =>
        new()
        {
            ProfileID = player,
            LevelEquality = other.LevelEquality,
            MatchmakingStringEquality = other.MatchmakingStringEquality,
            LevelDifference = other.LevelDifference,
            ValueDifference = other.ValueDifference,
        };

    /// <summary>
    /// Draws the match's ID from the game's random numbers. The race and its road depend on it, and a test script must get the same ones in
    /// every run.
    /// </summary>
    string NewId()
    {
        while (true)
        {
            var bytes = new byte[16];
            call.Random.NextBytes(bytes);
            var id = new Guid(bytes).ToString();
            if (call.Database.Number($"SELECT COUNT(*) FROM matches WHERE id = {id}") == 0)
                return id;
        }
    }
}
