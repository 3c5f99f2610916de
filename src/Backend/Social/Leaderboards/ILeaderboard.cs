/*
 * Defines the leaderboard calls, which return nothing and hand their outcome to an optional
 * callback. Methods without an ID parameter act for the current player or that player's clan. The
 * others take the ID from the caller.
 */
namespace Nimbo;

/// <summary>Leaderboards of players and clans, and the statistics that rank them. Requests without constraints get default ones.</summary>
public interface ILeaderboard
{
    /// <summary>
    /// The request has no statistic name, because the level leaderboard is ranked by
    /// StatisticNames.Experience.
    /// </summary>
    void GetLevelLeadearboard(NimboGetLevelLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void GetFriendsLeadearboard(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void GetLeadearboard(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void GetLeadearboardByProfileID(string profileID, NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void UpdateStatisticPoint(string statisticName, int value, Action<NimboUpdateStatisticResult>? result);
    void AddStatisticPoint(string statisticName, int value, Action<NimboUpdateStatisticResult>? result);
    void ResetAllProfileStatistics(Action<NimboBaseResult>? result);
    void GetLevelLeadearboardAroundProfile(NimboGetLevelLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void GetLeadearboardAround(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    /// <summary>
    /// The request's StartPosition has no effect here, since the rows are placed around the given
    /// player.
    /// </summary>
    void GetLeadearboardAroundByProfileID(string profileID, NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result);
    void AddClanStatisticPoint(string statisticName, int value, Action<NimboUpdateClanStatisticResult>? result);
    void UpdateClanStatisticPoint(string statisticName, int value, Action<NimboUpdateClanStatisticResult>? result);
    /// <summary>
    /// Uses the current player's clan, whereas GetLeaderboardAroundClan needs a clan ID.
    /// </summary>
    void GetClanLeaderboard(NimboGetClanLeaderboardRequest request, Action<NimboGetClanLeaderboardResult>? result);
    void GetLeaderboardAroundClan(string clanID, NimboGetClanLeaderboardRequest request, Action<NimboGetClanLeaderboardResult>? result);
}
