namespace Nimbo;

// Requests. The time zone is an offset from UTC, in milliseconds.

public class FunctionBattlePassRequest : FunctionBaseRequest
{
    public string BattlePassID = "";
    public int TimeZone;
}

public sealed class FunctionAddPassExpRequest : FunctionBattlePassRequest
{
    public int ExpToAdd;
}

public sealed class FunctionGetPassRewardRequest : FunctionBattlePassRequest
{
    public int LevelIndex;
    public bool IsPremium;
}

public sealed class FunctionTicketRequest : FunctionBaseRequest
{
    public string BattlePassID = "";
    public string TicketID = "";
    public int TimeZone;
}

public class FunctionBattlePassTasksRequest : FunctionBaseRequest
{
    public string BattlePassID = "";
    public string TaskID = "";
    public int TimeZone;
}

public sealed class FunctionBattlePassAddTaskPointsRequest : FunctionBattlePassTasksRequest
{
    public int Points;
}

// Responses.

public sealed class FunctionBattlePassStatesResult
{
    public List<BattlePassUserInfo> ProfileStates = [];
}

public sealed class FunctionBattlePassFullInfoResult
{
    public BattlePassUserInfo? ProfileState;
    public BattlePassInstance? Instance;
}

public sealed class FunctionAddPassAddExpResult
{
    public Dictionary<string, int>? ExpTable;
}

public sealed class FunctionBattlePassGrantRewardResult
{
    public string InstanceID = "";
    public GrantRewardResult? RewardResult;
    public bool IsPremium;
}

public class FunctionGrantTicketResult
{
    public string BattlePassID = "";
    public string BattlePassInstanceID = "";
    public string TicketID = "";
    public string TicketCatalogID = "";
    public BattlePassTicket? Ticket;
}

public sealed class FunctionPostPurchaseTicketResult : FunctionGrantTicketResult;

// Backend records that the client doesn't use.

public sealed class ParseUserInfoResult
{
    public BattlePassUserInfo? UserInfo;
    public bool ResetRequest;
}

public sealed class QueueGrantBankRewardRequest : FunctionBaseRequest
{
    public string BattlePassID = "";
    public string BattlePassInstanceID = "";
}

public sealed class FunctionStartBattlePassResult
{
    public string BattlePassID = "";
    public string InstanceID = "";
    public DateTime? EndDate;
}

public sealed class FunctionStopBattlePassResult
{
    public string BattlePassID = "";
    public string InstanceID = "";
}
