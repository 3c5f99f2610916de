using Nimbo;

namespace ZarnStudios;

/// <summary>Who fills the free places of an online race: people whom the game plays, under their own names.</summary>
public sealed class OnlineRivals
{
    /// <summary>As far apart as they may be from the player on the table of experience.</summary>
    const int Neighbours = 24;

    /// <summary>Those who must be there; the others are anybody.</summary>
    readonly List<ProfileEntity> invited = [];
    readonly List<ProfileEntity> people = [];

    /// <summary>Players of a found match, by their ids: the race waits for them.</summary>
    public List<string> Awaited { get; } = [];

    /// <summary>Cars on the grid: a duel has two.</summary>
    public int Places { get; private set; } = MatchBook.Capacity;

    /// <summary>By the players' ids, from 1.</summary>
    readonly Dictionary<string, int> teams = [];

    /// <summary>0 for who races for himself.</summary>
    public int TeamOf(string? player) => teams.GetValueOrDefault(player ?? "");

    /// <summary>A member's game has taken them over.</summary>
    public bool AreTaken { get; set; }

    /// <summary>Null when nobody is left: then the race's own rival drives under his name.</summary>
    public ProfileEntity? Next()
    {
        var from = invited.Count > 0 ? invited : people;
        if (from.Count == 0)
            return null;
        var next = from[from == invited ? 0 : Game.Random.Next(from.Count)];
        from.Remove(next);
        people.RemoveAll(one => one.ProfileID == next.ProfileID);
        return next;
    }

    /// <summary>Some who are about as far as the player. They come a little later; without the service nobody does.</summary>
    public static OnlineRivals Near(string player)
    {
        var rivals = new OnlineRivals();
        rivals.Search(player);
        return rivals;
    }

    async void Search(string player) => people.AddRange((await Around(player, Neighbours)).Where(static one => one.IsPlayedByGame));

    /// <summary>The members of a match that the service has found; null when it knows of none, or the player isn't in it.</summary>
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
                    Log.Warning($"There are no names for the free places: {error.Message}");
                    answer.SetResult([]);
                }
            );
        return await answer.Task;
    }
}
