/*
 * Defines the data exchanged with the cloud functions as plain public fields. Requests add their
 * own fields to FunctionBaseRequest, while the results have no common base. Strings and
 * collections start out empty, and nullable fields mark what an answer may lack. The profile
 * module copies the results into its own result types before callers see them.
 */
namespace Nimbo;

// Requests and responses of the profile's cloud functions.

public sealed class FunctionUpdateDisplayNameRequest : FunctionBaseRequest
{
    public string DisplayName = "";
    public bool ProfanityCheck;
}

public sealed class FunctionAddExpRequest : FunctionBaseRequest
{
    public int ExpToAdd;
}

public sealed class FunctionGetProfileDetailRequest : FunctionBaseRequest
{
    public string DisplayName = "";
    public NimboProfileConstraints? Constraints;
}

public sealed class FunctionGetProfilesDetailsRequest : FunctionBaseRequest
{
    public string[] ProfilesIDs = [];
    public NimboProfileConstraints? Constraints;
}

public sealed class FunctionUpdateURLRequest : FunctionBaseRequest
{
    public string URL = "";
}

public sealed class FunctionUpdateOnlineRequest : FunctionBaseRequest
{
    /// <summary>In milliseconds.</summary>
    public int OnlineThreshold;
}

public sealed class FunctionBanProfileRequest : FunctionBaseRequest
{
    public string Reason = "";
    /// <summary>
    /// Unsigned, so a negative duration can't be expressed.
    /// </summary>
    public uint Hours;
}

public sealed class FunctionRevokeBanRequest : FunctionBaseRequest
{
    public string BanID = "";
}

public sealed class FunctionProfilesResult
{
    public Dictionary<string, ProfileEntity> Profiles = [];
}

public sealed class FunctionUpdateAvatarIDResult
{
    public string SelectedAvatarID = "";
    /// <summary>
    /// The avatar table as it stands after the change, which UpdateAvatarID passes on so that
    /// callers needn't load it again.
    /// </summary>
    public AvatarsTableWithStates? UpdatedStates;
}

public sealed class FunctionGrantAvatarResult
{
    public string GrantedAvatarID = "";
    public AvatarsTableWithStates? UpdatedStates;
}

public sealed class FunctionPurchaseAvatarResult
{
    public string PurchasedAvatarID = "";
    public AvatarsTableWithStates? UpdatedStates;
    /// <summary>
    /// If null, PurchaseAvatar sends no change request to the currency module.
    /// </summary>
    public NimboPrice? AvatarPrice;
}

public sealed class FunctionBanResult
{
    public List<BanDetail> BanList = [];
}

/// <summary>Number of things waiting for the player, as shown on a badge.</summary>
public sealed class FunctionBadgeResult
{
    public int Count;
}
