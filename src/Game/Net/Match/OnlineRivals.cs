using Nimbo;

namespace ZarnStudios;

/// <summary>Fills the free places of an online race with simulated players, who race under their own names.</summary>
public sealed class OnlineRivals
{
    /// <summary>Number of players to fetch around the player on the experience leaderboard.</summary>
    const int LeaderboardEntries = 24;

    /// <summary>Simulated players of a found match. They get the free places first; others fill the rest.</summary>
    readonly List<ProfileEntity> invited = [];

    readonly List<ProfileEntity> candidates = [];

    /// <summary>IDs of the real players of a found match. The race waits for them.</summary>
    public List<string> Awaited { get; } = [];

    /// <summary>Number of cars on the grid; a duel has two.</summary>
    public int Places { get; private set; } = MatchBook.Capacity;

    /// <summary>Team numbers by player ID, from 1.</summary>
    readonly Dictionary<string, int> teams = [];

    /// <summary>Whether the players of the race were matched. They may drive any car.</summary>
    public bool IsMatched => teams.Count > 0;

    /// <summary>Returns 0 for a player without a team.</summary>
    public int TeamOf(string? player) => teams.GetValueOrDefault(player ?? "");

    /// <summary>Whether a member's client already drives the AI rivals.</summary>
    public bool AreTaken { get; set; }

    /// <summary>
    /// Returns the next simulated player, or null if nobody is left. An AI rival then keeps the name from the race's design.
    /// </summary>
    public ProfileEntity? Next()
    {
        var from = invited.Count > 0 ? invited : candidates;
        if (from.Count == 0)
            return null;
        var next = from[from == invited ? 0 : Game.Random.Next(from.Count)];
        from.Remove(next);
        candidates.RemoveAll(one => one.ProfileID == next.ProfileID);
        return next;
    }

    /// <summary>
    /// Finds simulated players about as experienced as the player. The list is filled later, and stays empty if the online service can't be
    /// reached.
    /// </summary>
    public static OnlineRivals Near(string player)
    {
        var rivals = new OnlineRivals();
        rivals.Search(player);
        return rivals;
    }

    async void Search(string player) =>
        candidates.AddRange((await Around(player, LeaderboardEntries)).Where(static one => one.IsPlayedByGame));

    /// <summary>
    /// Returns the members of a match found by matchmaking, or null if the service doesn't know the match or the player isn't in it.
    /// </summary>
    public static async Task<OnlineRivals?> OfMatch(Guid match, string player)
    {
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return null;
        var found = new TaskCompletionSource<GetMatchResult?>();
        FabExecuter.Get<FabMatchmaking>().GetMatch("", match.ToString()).Send(found.SetResult, _ => found.SetResult(null));
        var matched = (await found.Task)?.Members ?? [];
        string[] members = [.. matched.Select(static one => one.Attributes?.DataObject?.ProfileID ?? "")];
        if (!members.Contains(player))
            return null;
        var rivals = Near(player);
        rivals.Places = Math.Min(members.Length, MatchBook.Capacity);
        var names = matched.Select(static one => one.TeamId).Where(static team => team.Length > 0).Distinct().ToList();
        foreach (var (member, team) in members.Zip(matched, static (member, one) => (member, one.TeamId)))
        {
            rivals.teams[member] = names.IndexOf(team) + 1;
            var profile = (await Around(member, 1)).Find(one => one.ProfileID == member);
            if (profile is { IsPlayedByGame: true })
                rivals.invited.Add(profile);
            else
                rivals.Awaited.Add(member);
        }
        return rivals;
    }

    static async Task<List<ProfileLeaderboardEntry>> Around(string player, int count)
    {
        if (!PlayFabClientAPI.IsClientLoggedIn())
            return [];
        var answer = new TaskCompletionSource<List<ProfileLeaderboardEntry>>();
        var request = new NimboGetLeaderboardRequest
        {
            StatisticName = StatisticNames.Experience,
            MaxCount = count,
            Constraints = new(),
        };
        FabExecuter
            .Get<FabLeaderboard>()
            .GetLeaderboardAroundProfile(player, request)
            .Send(
                found => answer.SetResult([.. found.Leaderboard, .. found.ProfileEntry is { } own ? [own] : (ProfileLeaderboardEntry[])[]]),
                error =>
                {
                    Log.Warning($"There are no names for the remaining opponents: {error.Message}");
                    answer.SetResult([]);
                }
            );
        return await answer.Task;
    }
}
