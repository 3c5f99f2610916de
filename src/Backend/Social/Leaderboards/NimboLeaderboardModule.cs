/*
 * Answers leaderboard calls by adding the current player's IDs and default constraints, sending
 * the request through FabLeaderboard and copying the answer into a result for the callback. The
 * level calls turn into ordinary ones for the experience statistic, and the calls without an ID
 * pass on to those that take one. Each kind of answer has its own Read overload, picked by the
 * compiler from the types given to Report. Scores and rows aren't kept here.
 */
namespace Nimbo;

/// <inheritdoc cref="ILeaderboard"/>
public sealed class NimboLeaderboardModule : NimboModule, ILeaderboard
{
    /// <summary>
    /// Set by Init, which has to run before any of the calls below.
    /// </summary>
    FabLeaderboard FabLeaderboard = null!;
    IProfile Profile = null!;
    ProfileConfigData ProfileConfig = null!;

    protected override void Init()
    {
        FabLeaderboard = FabExecuter.Get<FabLeaderboard>();
        Profile = Get<NimboProfileModule>();
        ProfileConfig = NimboScriptable.Get<ProfileConfigData>();
    }

    // ---- Players ----

    public void GetLevelLeadearboard(NimboGetLevelLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result) =>
        GetLeadearboard(request.ToLeaderboardRequest(), result);

    /// <summary>
    /// The player's ID is read at the time of the call, so it isn't fixed when Init runs.
    /// </summary>
    public void GetLeadearboard(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result) =>
        GetLeadearboardByProfileID(Profile.ProfileID, request, result);

    public void GetLeadearboardByProfileID(
        string profileID,
        NimboGetLeaderboardRequest request,
        Action<NimboGetLeaderboardResult>? result
    ) => FabLeaderboard.GetLeaderboard(profileID, WithConstraints(request)).Report(result, Read);

    public void GetLevelLeadearboardAroundProfile(NimboGetLevelLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result) =>
        GetLeadearboardAround(request.ToLeaderboardRequest(), result);

    public void GetLeadearboardAround(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result) =>
        GetLeadearboardAroundByProfileID(Profile.ProfileID, request, result);

    public void GetLeadearboardAroundByProfileID(
        string profileID,
        NimboGetLeaderboardRequest request,
        Action<NimboGetLeaderboardResult>? result
    ) => FabLeaderboard.GetLeaderboardAroundProfile(profileID, WithConstraints(request)).Report(result, Read);

    /// <summary>
    /// Offered only for the current player; there is no version that takes another player's ID.
    /// </summary>
    public void GetFriendsLeadearboard(NimboGetLeaderboardRequest request, Action<NimboGetLeaderboardResult>? result) =>
        FabLeaderboard.GetFriendsLeaderboard(Profile.ProfileID, WithConstraints(request)).Report(result, Read);

    /// <summary>
    /// Changes the caller's object rather than a copy. A request sent twice keeps the constraints
    /// from the first call, even if EnableOnlineStatus has changed since.
    /// </summary>
    NimboGetLeaderboardRequest WithConstraints(NimboGetLeaderboardRequest request)
    {
        // Fills in constraints only when they are null. Constraints set by the caller are used
        // whole, with no defaults merged in.
        request.Constraints ??= new() { LoadAvatar = true, LoadOnlineStatus = ProfileConfig.EnableOnlineStatus };
        return request;
    }

    /// <summary>
    /// Serves the top, around and friends leaderboards alike, as all three give the same answer
    /// type. The list is shared with the answer.
    /// </summary>
    static void Read(FunctionGetLeaderboardResult answer, NimboGetLeaderboardResult r)
    {
        r.Leaderboard = answer.Leaderboard;
        r.ProfileEntry = answer.ProfileEntry;
        r.NextReset = answer.NextReset;
        r.Version = answer.Version;
    }

    public void UpdateStatisticPoint(string statisticName, int value, Action<NimboUpdateStatisticResult>? result) =>
        FabLeaderboard.UpdateStatisticPoint(Profile.ProfileID, statisticName, value).Report(result, Read);

    public void AddStatisticPoint(string statisticName, int value, Action<NimboUpdateStatisticResult>? result) =>
        FabLeaderboard.AddStatisticPoint(Profile.ProfileID, statisticName, value).Report(result, Read);

    /// <summary>
    /// Passes no reader, because the answer has no data to copy into the base result.
    /// </summary>
    public void ResetAllProfileStatistics(Action<NimboBaseResult>? result) =>
        FabLeaderboard.ResetProfileLeaderboards(Profile.ProfileID).Report(result);

    /// <summary>
    /// Takes every value from the answer, so the result holds the score and position the function
    /// reported, not the number passed in. Adding 5 to a score can thus report 105.
    /// </summary>
    static void Read(FunctionUpdateStatisticResult answer, NimboUpdateStatisticResult r)
    {
        r.ProfileID = answer.ProfileID;
        r.StatisticName = answer.StatisticName;
        r.StatisticValue = answer.StatisticValue;
        r.StatisticPosition = answer.StatisticPosition;
    }

    // ---- Clans ----

    public void GetClanLeaderboard(NimboGetClanLeaderboardRequest request, Action<NimboGetClanLeaderboardResult>? result) =>
        FabLeaderboard.GetClanLeaderboard(Profile.ClanID, WithConstraints(request)).Report(result, Read);

    /// <summary>
    /// The clan may be any the caller names, while GetClanLeaderboard uses Profile.ClanID.
    /// </summary>
    public void GetLeaderboardAroundClan(
        string clanID,
        NimboGetClanLeaderboardRequest request,
        Action<NimboGetClanLeaderboardResult>? result
    ) => FabLeaderboard.GetLeaderboardAroundClan(clanID, WithConstraints(request)).Report(result, Read);

    /// <summary>
    /// Static, unlike the player overload, because clan defaults ask only for the avatar and don't
    /// depend on the profile config. It also writes into the caller's request.
    /// </summary>
    static NimboGetClanLeaderboardRequest WithConstraints(NimboGetClanLeaderboardRequest request)
    {
        request.Constraints ??= new() { LoadAvatar = true };
        return request;
    }

    static void Read(FunctionGetClanLeaderboardResult answer, NimboGetClanLeaderboardResult r)
    {
        r.Leaderboard = answer.Leaderboard;
        r.ClanEntry = answer.ClanEntry;
        r.NextReset = answer.NextReset;
        r.Version = answer.Version;
    }

    /// <summary>
    /// Sends both of the current player's IDs, so a caller can't choose another clan here.
    /// </summary>
    public void AddClanStatisticPoint(string statisticName, int value, Action<NimboUpdateClanStatisticResult>? result) =>
        FabLeaderboard.AddClanStatisticPoint(Profile.ProfileID, Profile.ClanID, statisticName, value).Report(result, Read);

    public void UpdateClanStatisticPoint(string statisticName, int value, Action<NimboUpdateClanStatisticResult>? result) =>
        FabLeaderboard.UpdateClanStatisticPoint(Profile.ProfileID, Profile.ClanID, statisticName, value).Report(result, Read);

    /// <summary>
    /// The clan's ID is reported here in place of a player's.
    /// </summary>
    static void Read(FunctionUpdateClanStatisticResult answer, NimboUpdateClanStatisticResult r)
    {
        r.ClanID = answer.ClanID;
        r.StatisticName = answer.StatisticName;
        r.StatisticValue = answer.StatisticValue;
        r.StatisticPosition = answer.StatisticPosition;
    }
}
