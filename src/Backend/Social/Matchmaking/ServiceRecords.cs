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

public sealed class MatchmakingTeam { public string Name = ""; }
public sealed class MatchmakingRule { public string Name = ""; }

public sealed class MatchmakingPlayer { public EntityKey? Entity; }
public sealed class MatchmakingPlayerWithTeamAssignment { public EntityKey? Entity; public MatchmakingPlayerAttributes? Attributes;
    public string TeamId = ""; }
public sealed class MatchmakingPlayerAttributes { public NimboPlayerAttributes? DataObject; }

/// <summary>Where a match is played.</summary>
public sealed class ServerDetails
{
    public string IPV4Address = "";
    public string Fqdn = "";
    public string Region = "";
    public List<ServerPort>? Ports;
}

public sealed class ServerPort { public string Name = ""; public int Num; }
