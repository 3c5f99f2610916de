namespace Nimbo;

// Requests and responses of the clan cloud functions.

public sealed class FunctionCreateClanRequest : FunctionBaseRequest
{
    /// <summary>The founder's entity ID.</summary>
    public string EntityID = "";

    public string DisplayName = "";
    public string Description = "";
    public ClanVisibility Visibility;
    public Dictionary<string, string> CustomData = [];
    public ClanAvatarInfo? AvatarInfo;

    public bool IsValid() => DisplayName.Length > 0 && !string.IsNullOrEmpty(ProfileID) && EntityID.Length > 0;
}

public sealed class GetClanEntityRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public NimboClanConstraints? Constraints;
}

public sealed class FunctionGetInvationsRequest : FunctionBaseRequest
{
    public NimboClanConstraints? Constraints;
}

public sealed class FunctionClanRequest : FunctionBaseRequest
{
    public string ClanID = "";
}

public sealed class FunctionGetClanProfilesRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public NimboProfileConstraints? Constraints;
}

public sealed class FunctionAcceptJoinRequest : FunctionBaseRequest
{
    public string ProfileIDToJoin = "";
    public string ClanID = "";
}

public sealed class FunctionUpdateClanMetaDataRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string DisplayName = "";
    public string Description = "";
    public ClanVisibility Visibility;
    public ClanAvatarInfo? AvatarInfo;
}

public sealed class FunctionKickClanMemberRequest : FunctionBaseRequest
{
    public string ProfileIDToKick = "";
    public string ClanID = "";
}

public sealed class FunctionChangeRoleRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string ProfileIDToChange = "";
    public string NewRoleID = "";
}

public sealed class FunctionAddClanExpRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public int ExpToAdd;
}

public sealed class GrantItemsToClanRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string[] ItemsIDs = [];
    public bool ContainPack;
}

public sealed class FunctionChangeClanCurrencyRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string Code = "";
    public int Amount;
}

public sealed class FunctionClanTransferItemRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string ItemInstanceID = "";
}

public sealed class FunctionClanTasksRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string TaskID = "";
    public string TasksPoolID = "";
}

public sealed class FunctionModifyClanTasksPointsRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public string TasksPoolID = "";
    public string TaskID = "";
    public int Points;
    public ModifyMethod Method;
}

public sealed class FunctionCreateClanResult
{
    public string ClanID = "";
    public string GroupID = "";
    public ClanEntity? ClanEntity;
}

public sealed class FunctionGetClanEntityResult
{
    public ClanEntity? ClanEntity;
}

public sealed class FunctionInviteToClanResult
{
    public string ProfileID = "";
    public string RoleId = "";
    public DateTime Expires;
}

public sealed class FunctionGetInvationsResult
{
    public List<ClanInvitationInfo> Invitations = [];
}

public sealed class FunctionAcceptInvationResult
{
    public string ClanID = "";
    public ClanEntity? ClanEntity;
}

public sealed class FunctionGetJoinRequestListResult
{
    public List<ClanRequestInfo> RequestList = [];
}

public sealed class FunctionAcceptJoinRequestResult
{
    public ProfileEntity? ProfileEntity;
}

public sealed class FunctionGetClanMembersResult
{
    public string ClanID = "";
    public List<ClanRoleInfo> AvailableRoles = [];
    public List<ClanMember> Members = [];
}

/// <summary>Badge counts, and the player's current membership. The IDs are empty if the player has no clan.</summary>
public sealed class FunctionGetClanBadgeResult
{
    public int InvationsCount;
    public int RequestsCount;
    public string ClanID = "";
    public string ClanRoleID = "";
    public ClanEntity? ClanEntity;
}

public sealed class FunctionChangeClanRoleResult
{
    public string ProfileID = "";
    public ClanRoleInfo? NewRole;
}

public sealed class FunctionClanTasksResult
{
    public List<NimboClanTask> Tasks = [];
    public DateTime? NextResetDate;
}

public sealed class FunctionGetClanFullInfoResult
{
    public ClanFullInfo? Info;
}

public sealed class FunctionClanTransferItemResult
{
    public string ProfileID = "";
    public string ClanID = "";
    public string ItemInstanceID = "";
    public string TransferID = "";
}

public sealed class FunctionJoinClanResult
{
    public string ClanID = "";
    public ClanEntity? ClanEntity;
}

public sealed class FunctionClanVisibilityResult
{
    public ClanVisibility Visibility;
}

public sealed class FunctionGroupIDResult
{
    public string GroupID = "";
}

public sealed class FunctionGetClanDisplayNameResult
{
    public string DisplayName = "";
}

public sealed class FunctionSetClanDisplayNameResult
{
    public string DisplayName = "";
}
