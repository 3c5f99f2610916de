namespace Nimbo;

public enum MatchmakingMode
{
    Single,
    Team,
}

public sealed class NimboMatchmakingPlayer
{
    public string ProfileID = "";
    public string PlayerEntityID = "";
    public string Team = "";

    public static NimboMatchmakingPlayer FromFabModel(MatchmakingPlayerWithTeamAssignment player) =>
        new()
        {
            ProfileID = player.Attributes?.DataObject?.ProfileID ?? "",
            PlayerEntityID = player.Entity?.Id ?? "",
            Team = player.TeamId,
        };

    public static NimboMatchmakingPlayer FromFabModel(MatchmakingPlayer player) => new() { PlayerEntityID = player.Entity?.Id ?? "" };
}

/// <summary>A player's matchmaking attributes. Only those that the queue's rules need are set.</summary>
public sealed class NimboPlayerAttributes
{
    public string ProfileID = "";
    public string LevelEquality = "";
    public string MatchmakingStringEquality = "";
    public double? LevelDifference;
    public double? ValueDifference;
}

public sealed class NimboFindMatchRequest
{
    public string QueueName = "";

    /// <summary>Seconds until the ticket expires.</summary>
    public int? WaitTime;

    public string StringEqualityValue = "";
    public double DifferenceValue;
    public List<EntityKey>? MembersToMatchWith;
}

public sealed class FunctionMatchmakingQueueRequest : FunctionBaseRequest
{
    public string Queue = "";
}

public sealed class FunctionMatchRequest : FunctionBaseRequest
{
    public string Queue = "";
    public string MatchID = "";
}

public sealed class NimboFindMatchResult : NimboBaseResult
{
    public string TicketID = "";
    public DateTime CreatedDate;
    public NimboMatchmakingQueue? Queue;
}

public sealed class NimboGetMatchmakingListResult : NimboBaseResult
{
    public List<NimboMatchmakingQueue> Queues = [];
}

public sealed class NimboGetQueueResult : NimboBaseResult
{
    public NimboMatchmakingQueue? Queue;
}

public sealed class NimboGetMatchResult : NimboBaseResult
{
    public string ArrangementString = "";
    public string MatchId = "";
    public List<NimboMatchmakingPlayer> Members = [];
    public List<string> RegionPreferences = [];
    public ServerDetails? ServerDetails;
}

/// <summary>A match that is about to start.</summary>
public sealed class NimboStartMatchResult
{
    public string MatchID = "";
    public string TicketID = "";
    public string QueueName = "";
    public List<NimboMatchmakingPlayer> Players = [];
}
