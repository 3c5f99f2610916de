/*
 * Defines what the callbacks of the module's operations receive. Each type adds its data to
 * NimboBaseResult, and the operation fills it from the backend's answer. Fields that an operation
 * doesn't fill keep the defaults given here, so strings and collections are empty and the nullable
 * fields are null.
 */
namespace Nimbo;

// Results that the profile module passes to its callers.

public sealed class NimboUpdateDisplayNameResult : NimboBaseResult
{
    /// <summary>
    /// The name without surrounding spaces, the same as the module caches.
    /// </summary>
    public string DisplayName = "";
}

public sealed class NimboGetAccountInfoResult : NimboBaseResult
{
    public string DisplayName = "";
    public string AvatarUrl = "";
    /// <summary>
    /// Null if GetProfileAccountInfo got no account, while GetAccountInfo supplies an empty one.
    /// </summary>
    public UserAccountInfo? PlayFabResult;
}

public sealed class NimboLevelDataResult : NimboBaseResult
{
    public LevelInfo? LevelInfo;
    /// <summary>
    /// Set by TakeLevel after experience was added. It stays false when a level is only read.
    /// </summary>
    public bool IsNewLevel;
    public GrantRewardResult? NewLevelReward;
}

public sealed class NimboGetLevelTableResult : NimboBaseResult
{
    public LevelTable? Table;
}

/// <summary>
/// Mirrors the fields of ProfileEntity, from which FillProfile copies them one by one.
/// </summary>
public sealed class NimboGetProfileResult : NimboBaseResult
{
    public string ProfileID = "";
    public string DisplayName = "";
    public AvatarInfo? Avatar;
    public string? ClanID;
    public EntityLevelInfo? Level;
    public StatisticsInfo? Statistics;
    public DataInfo? ProfileData;
    public OnlineStatusData? OnlineStatus;
    public ClanEntity? ClanEntity;
    public bool IsPlayedByGame;
}

public sealed class NimboGetProfilesResult : NimboBaseResult
{
    public Dictionary<string, ProfileEntity> Profiles = [];
}

public sealed class NimboGetProfileDataResult : NimboBaseResult
{
    /// <summary>
    /// The records of this answer alone, whereas CachedProfileData also holds those from earlier
    /// answers.
    /// </summary>
    public Dictionary<string, UserDataRecord> Data = [];
}

public sealed class NimboUpdateAvatarUrlResult : NimboBaseResult
{
    public string Url = "";
}

public sealed class NimboUpdateAvatarIDResult : NimboBaseResult
{
    public string AvatarID = "";
    public AvatarsTableWithStates? UpdatedStates;
}

public sealed class NimboGrantAvatarResult : NimboBaseResult
{
    public string GrantedAvatarID = "";
    public AvatarsTableWithStates? UpdatedStates;
}

public sealed class NimboPurchaseAvatarResult : NimboBaseResult
{
    public string PurchasedAvatarID = "";
    public AvatarsTableWithStates? UpdatedStates;
    /// <summary>
    /// Null if the answer named no price, in which case no currency was asked to refresh.
    /// </summary>
    public NimboPrice? AvatarPrice;
}

public sealed class NimboGetAccountLinkedInfoResult : NimboBaseResult
{
    /// <summary>
    /// The very object that the module keeps as LinkedAccounts, so it changes when an account is
    /// linked or unlinked later.
    /// </summary>
    public AccountLinkedInfo? Info;
}

public sealed class NimboBanProfileResult : NimboBaseResult
{
    public BanDetail? BanInfo;
}

public sealed class NimboBanListResult : NimboBaseResult
{
    public List<BanDetail> BanList = [];
}

public sealed class NimboGetProfileAvatarIDResult : NimboBaseResult
{
    /// <summary>
    /// Empty if the backend returned no ID.
    /// </summary>
    public string AvatarID = "";
}

public sealed class NimboGetProfileAvatarTableResult : NimboBaseResult
{
    public AvatarsTable? Table;
}

public sealed class NimboGetProfileAvatarTableWithStatesResult : NimboBaseResult
{
    public AvatarsTableWithStates? TableWithStates;
}

/// <summary>Number of things waiting for the player, as shown on a badge.</summary>
public sealed class NimboBadgeResult : NimboBaseResult
{
    public int Count;
}

public sealed class NimboAddExpirienceToInstanceResult : NimboBaseResult
{
    public int NewExp;
    public string BattlePassID = "";
}

public sealed class NimboAddExpirienceToAllInstancesResult : NimboBaseResult
{
    public Dictionary<string, int> NewExpTable = [];
}
