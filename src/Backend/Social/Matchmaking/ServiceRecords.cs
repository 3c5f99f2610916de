namespace Nimbo;

// Records of the matchmaking service itself.

public sealed class MatchmakingQueueConfig
{
    public string Name = "";
    public int MaxMatchSize;
    public List<MatchmakingTeam>? Teams;
    public List<MatchmakingRule>? StringEqualityRules;
    public List<MatchmakingRule>? DifferenceRules;
}

public sealed class MatchmakingTeam
{
    public string Name = "";
}

/// <summary>A rule for matching players. Only difference rules use <see cref="Difference"/>.</summary>
public sealed class MatchmakingRule
{
    public string Name = "";
    public double Difference;
}

public sealed class MatchmakingPlayer
{
    public EntityKey? Entity;
    public MatchmakingPlayerAttributes? Attributes;
}

public sealed class MatchmakingPlayerWithTeamAssignment
{
    public EntityKey? Entity;
    public MatchmakingPlayerAttributes? Attributes;
    public string TeamId = "";
}

/// <summary>Matchmaking attributes. They're sent as a JSON string, but received as an object.</summary>
public sealed class MatchmakingPlayerAttributes
{
    public NimboPlayerAttributes? DataObject;
    public string? EscapedDataObject;
}

/// <summary>The server that hosts a match.</summary>
public sealed class ServerDetails
{
    public string IPV4Address = "";
    public string Fqdn = "";
    public string Region = "";
    public List<ServerPort>? Ports;
}

public sealed class ServerPort
{
    public string Name = "";
    public int Num;
}

// Requests and responses for tickets.

public sealed class CreateMatchmakingTicketRequest
{
    public MatchmakingPlayer? Creator;
    public string QueueName = "";

    /// <summary>Other players who must be in the same match.</summary>
    public List<EntityKey>? MembersToMatchWith;

    public int GiveUpAfterSeconds;
}

public sealed class CreateMatchmakingTicketResult
{
    public string TicketId = "";
}

public sealed class GetMatchmakingTicketRequest
{
    public string QueueName = "";
    public string TicketId = "";
}

public sealed class GetMatchmakingTicketResult
{
    public string TicketId = "";
    public string QueueName = "";

    /// <summary>One of the constants in <see cref="MatchmakingUtils"/>.</summary>
    public string Status = "";

    /// <summary>Set once a match has been found.</summary>
    public string MatchId = "";

    public DateTime Created;
    public int GiveUpAfterSeconds;
}

public sealed class CancelAllMatchmakingTicketsForPlayerRequest
{
    public string QueueName = "";
    public EntityKey? Entity;
}

public sealed class GetMatchRequest
{
    public string QueueName = "";
    public string MatchId = "";
    public bool ReturnMemberAttributes;
}

public sealed class GetMatchResult
{
    public string MatchId = "";
    public string ArrangementString = "";
    public List<MatchmakingPlayerWithTeamAssignment> Members = [];
    public List<string> RegionPreferences = [];
    public ServerDetails? ServerDetails;
}

// Responses about queues.

public sealed class ListMatchmakingQueuesResult
{
    public List<MatchmakingQueueConfig> MatchMakingQueues = [];
}

public sealed class GetMatchmakingQueueResult
{
    public MatchmakingQueueConfig? MatchmakingQueue;
}
