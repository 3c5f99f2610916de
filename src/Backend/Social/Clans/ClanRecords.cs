namespace Nimbo;

public enum ClanRolePermission
{
    KICK_MEMBER,
    SEND_INVITE,
    ACCEPT_JOIN_REQUEST,
    CLAIM_CLAN_INVENTORY_ITEM,
    PUT_TO_CLAN_INVENTORY,
    CHANGE_ROLE,
    OPEN_RAID,
    JOIN_TOURNAMENT,
    CHANGE_META_DATA,
    DISBAND_CLAN,
    UPDATE_STATISTICS,
    ADD_TASKS_POINTS,
}

/// <summary>Details of one clan, including its roles and custom data.</summary>
public sealed class ClanFullInfo
{
    public string ClanID = "";

    /// <summary>ID of the clan's group on the backend.</summary>
    public string ClanGroupID = "";

    public string DisplayName = "";
    public string Description = "";
    public int MembersCount;
    public LevelInfo? LevelInfo;
    public ClanAvatarInfo? AvatarInfo;
    public ClanVisibility Visibility;
    public List<ClanRoleInfo> RolesList = [];
    public Dictionary<string, string> CustomData = [];
}

public sealed class ClanMember
{
    public string ProfileID = "";
    public string RoleID = "";
    public string RoleName = "";
    public ProfileEntity? ProfileEntity;
}

public sealed class ClanRoleInfo
{
    public string RoleID = "";
    public string DisplayName = "";
    public List<ClanRolePermission>? RolePermissions;
}

/// <summary>A player's request to join the clan.</summary>
public sealed class ClanRequestInfo
{
    public string ProfileID = "";
    public DateTime Expires;
    public ProfileEntity? ProfileEntity;
}

/// <summary>A clan's invitation to the player.</summary>
public sealed class ClanInvitationInfo
{
    public string ClanID = "";
    public DateTime Expires;
    public ClanEntity? ClanEntity;
}

/// <summary>Selects the data to load with a clan's summary.</summary>
public sealed class NimboClanConstraints
{
    public bool LoadAvatar;
    public bool LoadLevel;
    public bool LoadStatistics;
    public bool LoadClanData;
    public bool LoadMembersCount;
    public bool LoadVisibility;
    public bool LoadDescription;

    public static NimboClanConstraints Full() =>
        new()
        {
            LoadAvatar = true,
            LoadLevel = true,
            LoadStatistics = true,
            LoadClanData = true,
            LoadMembersCount = true,
            LoadVisibility = true,
            LoadDescription = true,
        };

    public static NimboClanConstraints Default() =>
        new()
        {
            LoadAvatar = true,
            LoadMembersCount = true,
            LoadVisibility = true,
        };
}

/// <summary>The data of a new clan.</summary>
public sealed class NimboCreateClanRequest
{
    public string DisplayName = "";
    public string Description = "";
    public ClanVisibility Visibility;
    public Dictionary<string, string> CustomData = [];
    public ClanAvatarInfo? AvatarInfo;
}
