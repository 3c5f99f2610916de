using Nimbo;

namespace ZarnServices;

/// <summary>Brings together who searches in one queue. Real players meet first; where nobody comes, people of the game do.</summary>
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
            if (IsWhole(waiting[0], group))
            {
                Start(group);
                waiting.RemoveAll(group.Contains);
            }
            // Who waits for his friends doesn't hold up the others.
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

        // Who has named others waits for them; who has named nobody goes with whoever named him.
        static bool Accepts(Ticket one, Ticket first) => one.Wishes.Members.Count == 0 || one.Wishes.Members.Contains(first.Player);
    }

    bool IsWhole(Ticket first, List<Ticket> group)
    {
        if (first.Wishes.Members.Count == 0)
            return group.Count == queue.MaxMatchSize || call.Now - first.Created >= TimeForPlayers && call.Content.People.Names.Count > 0;
        // People of the game come when they are asked.
        var missing = first
            .Wishes.Members.Where(player =>
                player != first.Player
                && !group.Exists(one => one.Player == player)
                && !(People.Include(call, player) && call.Now - first.Created >= TimeForPlayers)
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
                : People.ToPlayWith(call, group[0].Player, queue.MaxMatchSize - group.Count);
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
                            // In turns, so that those who searched longest don't all play on one side.
                            TeamId = queue.Teams is { Count: > 0 } teams ? teams[i % teams.Count].Name : "",
                        }
                ),
            ],
        };
        tickets.Add(match, queue.Name);
        foreach (var ticket in group)
            tickets.SetStatus(ticket, MatchmakingUtils.StatusMatched, match.MatchId);
    }

    /// <summary>A person fits whatever the queue asks for.</summary>
    static NimboPlayerAttributes As(string player, NimboPlayerAttributes other) =>
        new()
        {
            ProfileID = player,
            LevelEquality = other.LevelEquality,
            MatchmakingStringEquality = other.MatchmakingStringEquality,
            LevelDifference = other.LevelDifference,
            ValueDifference = other.ValueDifference,
        };

    /// <summary>Race and road follow from it, so chance decides it and a script finds them again.</summary>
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
