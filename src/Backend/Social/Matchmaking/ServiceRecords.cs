namespace Nimbo;

// Matchmaking as the service itself describes it.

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

/// <summary>The largest difference between players counts only for rules about differences.</summary>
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

/// <summary>Sent as a text of JSON; read as a record.</summary>
public sealed class MatchmakingPlayerAttributes
{
    public NimboPlayerAttributes? DataObject;
    public string? EscapedDataObject;
}

/// <summary>Where a match is played.</summary>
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

// Requests and answers about tickets.

public sealed class CreateMatchmakingTicketRequest
{
    public MatchmakingPlayer? Creator;
    public string QueueName = "";

    /// <summary>The match is to be with exactly these.</summary>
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

    /// <summary>One of the texts in <see cref="MatchmakingUtils"/>.</summary>
    public string Status = "";

    /// <summary>Once it is matched.</summary>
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

// Answers about queues.

public sealed class ListMatchmakingQueuesResult
{
    public List<MatchmakingQueueConfig> MatchMakingQueues = [];
}

public sealed class GetMatchmakingQueueResult
{
    public MatchmakingQueueConfig? MatchmakingQueue;
}
