using Nimbo;

namespace ZarnServices;

[CloudFunctions, RunsSimulatedPlayers]
static class LeaderboardFunctions
{
    // ---- Players ----

    [ReadsOthers]
    public static FunctionGetLeaderboardResult GetLeaderboard(PlayerCall call, FunctionGetLeaderboardRequest body) =>
        new Ranking(call, body).FromTop();

    /// <summary>
    /// Also open to game servers. They look for simulated players whose experience is close to that of the drivers in a match, and each row
    /// tells whether its player is simulated.
    /// </summary>
    [ReadsOthers, ForGameServers]
    public static FunctionGetLeaderboardResult GetLeaderboardAroundPlayer(PlayerCall call, FunctionGetLeaderboardRequest body) =>
        new Ranking(call, body).Around();

    public static FunctionGetLeaderboardResult GetFriendsLeaderboard(PlayerCall call, FunctionGetLeaderboardRequest body) =>
        new Ranking(call, body).OfFriends();

    [InternalOnly]
    public static FunctionUpdateStatisticResult UpdateStatisticPoint(PlayerCall call, FunctionUpdateStatisticRequest body) =>
        Write(call, body.StatisticName, body.StatisticValue);

    [InternalOnly]
    public static FunctionUpdateStatisticResult AddStatisticPoint(PlayerCall call, FunctionUpdateStatisticRequest body) =>
        Write(call, body.StatisticName, (long)call.Statistics.Get(call.Player, body.StatisticName) + body.StatisticValue);

    static FunctionUpdateStatisticResult Write(PlayerCall call, string name, long value)
    {
        var written = (int)Math.Clamp(value, int.MinValue, int.MaxValue);
        call.Statistics.Set(call.Player, CountedStatistics.CheckWritable(name, call.Statistics.Of(call.Player).Keys), written);
        return new()
        {
            ProfileID = call.Player,
            StatisticName = name,
            StatisticValue = written,
            StatisticPosition = call.Statistics.Position(name, written),
        };
    }

    /// <summary>
    /// Resets the player's statistics, except those that the service counts itself. Otherwise, the experience would start at 0 again, and
    /// the player would get the rewards for each level a second time.
    /// </summary>
    public static void ResetPlayerStatistics(PlayerCall call, FunctionBaseRequest body)
    {
        foreach (var name in call.Statistics.Of(call.Player).Keys.Where(name => !CountedStatistics.IsCounted(name)))
            call.Database.Execute($"DELETE FROM statistics WHERE player = {call.Player} AND name = {name}");
    }

    // ---- Clans ----

    public static FunctionGetClanLeaderboardResult GetClansLeaderboard(PlayerCall call, FunctionGetClanLeaderboardRequest body) =>
        new ClanRanking(call).Show(body, isAround: false);

    public static FunctionGetClanLeaderboardResult GetLeaderboardAroundClan(PlayerCall call, FunctionGetClanLeaderboardRequest body) =>
        new ClanRanking(call).Show(body, isAround: true);

    [InternalOnly]
    public static FunctionUpdateClanStatisticResult UpdateClanStatisticPoint(PlayerCall call, FunctionUpdateClanStatisticRequest body) =>
        new ClanRanking(call).Set(Checked(call, body), body.StatisticName, body.StatisticValue);

    [InternalOnly]
    public static FunctionUpdateClanStatisticResult AddClanStatisticPoint(PlayerCall call, FunctionUpdateClanStatisticRequest body)
    {
        var ranking = new ClanRanking(call);
        var value = (long)ranking.Value(body.ClanID, body.StatisticName) + body.StatisticValue;
        return ranking.Set(Checked(call, body), body.StatisticName, value);
    }

    static string Checked(PlayerCall call, FunctionUpdateClanStatisticRequest body)
    {
        new Clans(call).OwnMembership(body.ClanID).Demand(call, ClanRolePermission.UPDATE_STATISTICS);
        CountedStatistics.CheckWritable(body.StatisticName, new ClanRanking(call).Names(body.ClanID));
        return body.ClanID;
    }
}
