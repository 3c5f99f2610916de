/*
 * Builds the cloud function calls that read and change the statistics of players and clans. The
 * public methods pick a function name and pass their arguments to a private Read or Write, which
 * packs them into the request body. Players and clans have separate overloads of both helpers,
 * told apart by their parameters. The class keeps no state and fills in no defaults, so
 * constraints and IDs must be settled by the caller.
 */
namespace Nimbo;

/// <summary>Backend calls for leaderboards and statistics.</summary>
public sealed class FabLeaderboard : FabExecuter
{
    // ---- Players ----

    public BackendCall<FunctionGetLeaderboardResult> GetLeaderboard(string profileID, NimboGetLeaderboardRequest request) =>
        Read(AzureFunctions.GetLeaderboard, profileID, request, request.StartPosition);

    /// <summary>Centers the rows on the player, and ignores the request's start position.</summary>
    public BackendCall<FunctionGetLeaderboardResult> GetLeaderboardAroundProfile(string profileID, NimboGetLeaderboardRequest request) =>
        Read(AzureFunctions.GetLeaderboardAroundPlayer, profileID, request, 0);

    /// <summary>
    /// Starts at 0 whatever the request says, as the call around a player does. With StartPosition
    /// 50, GetLeaderboard sends 50 but this sends 0.
    /// </summary>
    public BackendCall<FunctionGetLeaderboardResult> GetFriendsLeaderboard(string profileID, NimboGetLeaderboardRequest request) =>
        Read(AzureFunctions.GetFriendsLeaderboard, profileID, request, 0);

    /// <summary>
    /// Differs from AddStatisticPoint only in the function it names. The value is sent unchanged in
    /// both, so whether it replaces the score or is added to it is settled by the cloud function.
    /// </summary>
    public BackendCall<FunctionUpdateStatisticResult> UpdateStatisticPoint(string profileID, string statisticName, int value) =>
        Write(AzureFunctions.UpdateStatisticPoint, profileID, statisticName, value);

    public BackendCall<FunctionUpdateStatisticResult> AddStatisticPoint(string profileID, string statisticName, int value) =>
        Write(AzureFunctions.AddStatisticPoint, profileID, statisticName, value);

    /// <summary>
    /// Sends just the player's ID. No statistic can be singled out through this call.
    /// </summary>
    public BackendCall<FunctionEmptyResult> ResetProfileLeaderboards(string profileID) =>
        BackendCall.ToFunction<FunctionEmptyResult>(
            AzureFunctions.ResetPlayerStatistics,
            new FunctionBaseRequest { ProfileID = profileID }
        );

    /// <summary>
    /// The start position is a separate parameter because only GetLeaderboard takes it from the
    /// request. The other fields are copied as they are, including a null Version.
    /// </summary>
    static BackendCall<FunctionGetLeaderboardResult> Read(
        string function,
        string profileID,
        NimboGetLeaderboardRequest request,
        int start
    ) =>
        BackendCall.ToFunction<FunctionGetLeaderboardResult>(
            function,
            new FunctionGetLeaderboardRequest
            {
                ProfileID = profileID,
                StatisticName = request.StatisticName,
                Constraints = request.Constraints,
                MaxCount = request.MaxCount,
                Version = request.Version,
                StartPostion = start,
            }
        );

    /// <summary>
    /// The ID and the statistic name are both strings, so swapping them would still compile. Keep
    /// the order the same here and in the callers.
    /// </summary>
    static BackendCall<FunctionUpdateStatisticResult> Write(string function, string profileID, string statisticName, int value) =>
        BackendCall.ToFunction<FunctionUpdateStatisticResult>(
            function,
            new FunctionUpdateStatisticRequest
            {
                ProfileID = profileID,
                StatisticName = statisticName,
                StatisticValue = value,
            }
        );

    // ---- Clans ----

    public BackendCall<FunctionGetClanLeaderboardResult> GetClanLeaderboard(string clanID, NimboGetClanLeaderboardRequest request) =>
        Read(AzureFunctions.GetClansLeaderboard, clanID, request);

    /// <summary>
    /// Unlike the player version, this passes the request's StartPosition on to the function.
    /// </summary>
    public BackendCall<FunctionGetClanLeaderboardResult> GetLeaderboardAroundClan(string clanID, NimboGetClanLeaderboardRequest request) =>
        Read(AzureFunctions.GetLeaderboardAroundClan, clanID, request);

    /// <summary>
    /// Takes the player's ID as well as the clan's, and both go into the request. The clan reads
    /// send only the clan's ID.
    /// </summary>
    public BackendCall<FunctionUpdateClanStatisticResult> AddClanStatisticPoint(
        string profileID,
        string clanID,
        string statisticName,
        int value
    ) => Write(AzureFunctions.AddClanStatisticPoint, profileID, clanID, statisticName, value);

    public BackendCall<FunctionUpdateClanStatisticResult> UpdateClanStatisticPoint(
        string profileID,
        string clanID,
        string statisticName,
        int value
    ) => Write(AzureFunctions.UpdateClanStatisticPoint, profileID, clanID, statisticName, value);

    /// <summary>
    /// Chosen over the player overload by its request type and its three parameters. It leaves the
    /// inherited ProfileID unset, and takes the start position straight from the request for both
    /// clan reads.
    /// </summary>
    static BackendCall<FunctionGetClanLeaderboardResult> Read(string function, string clanID, NimboGetClanLeaderboardRequest request) =>
        BackendCall.ToFunction<FunctionGetClanLeaderboardResult>(
            function,
            new FunctionGetClanLeaderboardRequest
            {
                ClanID = clanID,
                StatisticName = request.StatisticName,
                Constraints = request.Constraints,
                MaxCount = request.MaxCount,
                Version = request.Version,
                StartPostion = request.StartPosition,
            }
        );

    /// <summary>
    /// Three strings follow the function name in a fixed order: player, clan, statistic. The
    /// compiler can't catch a mix-up between them.
    /// </summary>
    static BackendCall<FunctionUpdateClanStatisticResult> Write(
        string function,
        string profileID,
        string clanID,
        string statisticName,
        int value
    ) =>
        BackendCall.ToFunction<FunctionUpdateClanStatisticResult>(
            function,
            new FunctionUpdateClanStatisticRequest
            {
                ProfileID = profileID,
                ClanID = clanID,
                StatisticName = statisticName,
                StatisticValue = value,
            }
        );
}
