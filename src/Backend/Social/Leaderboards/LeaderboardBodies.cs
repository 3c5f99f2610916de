/*
 * Holds the bodies that carry leaderboard data between callers, the module and the cloud
 * functions. A Nimbo request is copied field by field into a Function request by FabLeaderboard,
 * and the Function answer is copied into a Nimbo result by NimboLeaderboardModule. A new field
 * therefore has to be added to both types and to the copying code between them.
 */
namespace Nimbo;

// Requests to the leaderboard module.

public sealed class NimboGetLeaderboardRequest
{
    public string StatisticName = "";
    /// <summary>
    /// May be null when the request is made. The module then writes its defaults into this same
    /// object before sending it.
    /// </summary>
    public NimboProfileConstraints? Constraints;
    public int MaxCount;
    public int StartPosition;
    public int? Version;
}

public sealed class NimboGetLevelLeaderboardRequest
{
    public NimboProfileConstraints? Constraints;
    public int MaxCount;
    public int StartPosition;
    public int? Version;

    /// <summary>
    /// Makes a new request, so the defaults the module adds later don't show up in this one. A
    /// level request with MaxCount 10 and StartPosition 20 becomes one for "PlayerExp" with the
    /// same two numbers.
    /// </summary>
    public NimboGetLeaderboardRequest ToLeaderboardRequest() =>
        new()
        {
            StatisticName = StatisticNames.Experience,
            Constraints = Constraints,
            MaxCount = MaxCount,
            StartPosition = StartPosition,
            Version = Version,
        };
}

public sealed class NimboGetClanLeaderboardRequest
{
    public string StatisticName = "";
    public NimboClanConstraints? Constraints;
    public int MaxCount;
    public int StartPosition;
    public int? Version;
}

// Requests and responses of the leaderboards' cloud functions.

public sealed class FunctionGetLeaderboardRequest : FunctionBaseRequest
{
    public string StatisticName = "";
    public NimboProfileConstraints? Constraints;
    public int MaxCount;
    public int? Version;
    /// <summary>
    /// Filled from the request's StartPosition, or with 0 for the friends leaderboard and the one
    /// around a player.
    /// </summary>
    public int StartPostion;
}

public sealed class FunctionGetClanLeaderboardRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string StatisticName = "";
    public NimboClanConstraints? Constraints;
    public int MaxCount;
    public int? Version;
    public int StartPostion;
}

public sealed class FunctionUpdateStatisticRequest : FunctionBaseRequest
{
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class FunctionUpdateClanStatisticRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string StatisticName = "";
    public int StatisticValue;
}

public sealed class FunctionGetLeaderboardResult
{
    public List<ProfileLeaderboardEntry> Leaderboard = [];
    /// <summary>
    /// Separate from the rows in Leaderboard, and may be null, so check it before use.
    /// </summary>
    public ProfileLeaderboardEntry? ProfileEntry;
    public DateTime? NextReset;
    public int Version;
}

public sealed class FunctionGetClanLeaderboardResult
{
    public List<ClanLeaderboardEntry> Leaderboard = [];
    public ClanLeaderboardEntry? ClanEntry;
    public DateTime? NextReset;
    public int Version;
}

public sealed class FunctionUpdateStatisticResult
{
    public string ProfileID = "";
    public string StatisticName = "";
    public int StatisticValue;
    public int StatisticPosition;
}

public sealed class FunctionUpdateClanStatisticResult
{
    public string ClanID = "";
    public string StatisticName = "";
    public int StatisticValue;
    public int StatisticPosition;
}

// Results of the leaderboard module.

public sealed class NimboGetLeaderboardResult : NimboBaseResult
{
    /// <summary>
    /// Takes over the answer's list itself, not a copy of it.
    /// </summary>
    public List<ProfileLeaderboardEntry> Leaderboard = [];
    public ProfileLeaderboardEntry? ProfileEntry;
    public DateTime? NextReset;
    public int Version;
}

public sealed class NimboGetClanLeaderboardResult : NimboBaseResult
{
    public List<ClanLeaderboardEntry> Leaderboard = [];
    public ClanLeaderboardEntry? ClanEntry;
    /// <summary>
    /// Null when the answer gives no reset time.
    /// </summary>
    public DateTime? NextReset;
    public int Version;
}

public sealed class NimboUpdateStatisticResult : NimboBaseResult
{
    public string ProfileID = "";
    public string StatisticName = "";
    public int StatisticValue;
    public int StatisticPosition;
}

public sealed class NimboUpdateClanStatisticResult : NimboBaseResult
{
    public string ClanID = "";
    public string StatisticName = "";
    public int StatisticValue;
    public int StatisticPosition;
}
