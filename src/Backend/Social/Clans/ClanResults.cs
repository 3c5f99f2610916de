namespace Nimbo;

// Results of the clan module.

public sealed class NimboCreateClanResult : NimboBaseResult
{
    public string ClanID = "";
    public string GroupID = "";
    public ClanEntity? ClanEntity;
}

public sealed class NimboGetClanEntityResult : NimboBaseResult
{
    public ClanEntity? ClanEntity;
}

public sealed class NimboGetClanFullInfoResult : NimboBaseResult
{
    public ClanFullInfo? Info;
}

public sealed class NimboInviteToClanResult : NimboBaseResult
{
    public string ProfileID = "";
    public string RoleId = "";
    public DateTime Expires;
}

public sealed class NimboGetProfileInvationsResult : NimboBaseResult
{
    public List<ClanInvitationInfo> Invites = [];
}

public sealed class NimboDeclineInviteResult : NimboBaseResult
{
    public string ClanID = "";
}

public sealed class NimboJoinToClanResult : NimboBaseResult
{
    public string ClanID = "";
    public ClanEntity? ClanEntity;
}

public sealed class NimboGetClanCustomDataResult : NimboBaseResult
{
    public string ClanID = "";
    public Dictionary<string, string> CustomData = [];
}

public sealed class NimboGetClanJoinRequestListResult : NimboBaseResult
{
    public List<ClanRequestInfo> RequestList = [];
}

/// <summary>The profile is null after a declined request.</summary>
public sealed class NimboAcceptDeclineClanRequestResult : NimboBaseResult
{
    public ProfileEntity? ProfileEntity;
}

public sealed class NimboGetClanMembersResult : NimboBaseResult
{
    public string ClanID = "";
    public List<ClanRoleInfo> AvailableRoles = [];
    public List<ClanMember> Members = [];
}

public sealed class NimboGetClanBadgeResult : NimboBaseResult
{
    public int InvationsCount;
    public int RequestsCount;
}

public sealed class NimboChangeRoleResult : NimboBaseResult
{
    public string ProfileID = "";
    public ClanRoleInfo? NewRole;
}

public sealed class NimboClanTransferItemResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ClanID = "";
    public string ItemInstanceID = "";
    public string TransferID = "";
}

public sealed class NimboGetTasksForClanResult : NimboBaseResult
{
    public List<NimboClanTask> Tasks = [];
    public DateTime? ResetDate;
}

public sealed class NimboModifyClanTaskPointsResult : NimboBaseResult
{
    public NimboClanTask? Task;
    public bool CompleteTask;
    public bool CompleteTier;
    public GrantRewardResult? ReceivedReward;
}
