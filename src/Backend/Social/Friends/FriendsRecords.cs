/*
 * Holds the limits, cloud function bodies and results that the friends feature passes around.
 * NimboFriendsModule copies each Function answer into the matching Nimbo result. A field added to
 * an answer therefore reaches callers only once the module copies it as well.
 */
namespace Nimbo;

/// <summary>Limits on a player's friends and pending friend requests.</summary>
public sealed class FriendsMetaData
{
    public const int MAX_FRIEND_VALUE = 800;
    public const int MAX_REQUESTED_VALUE = 200;
    public const int MAX_FRIEND_DEFAULT = 80;
    public const int MAX_REQUESTED_DEFAULT = 20;

    public int MaxFriend;
    public int MaxRequested;

    /// <summary>
    /// Starts at 80 friends and 20 requests, a tenth of the 800 and 200 above. A plain new
    /// FriendsMetaData() would leave both limits at 0.
    /// </summary>
    public static FriendsMetaData Default() => new() { MaxFriend = MAX_FRIEND_DEFAULT, MaxRequested = MAX_REQUESTED_DEFAULT };
}

// Requests and responses of the friends' cloud functions.

public sealed class FunctionFriendsRequest : FunctionBaseRequest
{
    public string FriendProfileID = "";
}

public class FunctionGetFriendsListRequest : FunctionBaseRequest
{
    public NimboProfileConstraints? Constraints;
}

public sealed class FunctionGetSharedFriendsRequest : FunctionGetFriendsListRequest
{
    public string WithProfileID = "";
}

public sealed class FunctionFriendsResult
{
    public int Max;
    /// <summary>
    /// Null is allowed and is read as an empty list. The module keeps only the values, so an ID
    /// that callers need must be in the profile itself.
    /// </summary>
    public Dictionary<string, ProfileEntity>? Profiles;
}

public sealed class FunctionFriendRequestResult
{
    public string FriendProfileID = "";
}

public sealed class FunctionCheckFriendshipResult
{
    public string FriendProfileID = "";
    public bool IsFriend;
    public bool IsInRequestList;
    public bool WaitForProfileAccept;
}

// Results of the friends module.

public sealed class NimboGetFriendsResult : NimboBaseResult
{
    public List<ProfileEntity> Friends = [];
    public int MaxValue;
    public int CurrentCount;
}

public sealed class NimboSendFriendsRequestResult : NimboBaseResult
{
    public string FriendID = "";
}

public sealed class NimboActionWithFriendResult : NimboBaseResult
{
    public string FriendID = "";
}

public sealed class NimboCheckFriendshipResult : NimboBaseResult
{
    public string FriendID = "";
    public bool ExistAsAcceptedFriend;
    public bool ExistAsRequestedFriend;
    public bool WaitForProfileAccept;
}
