namespace Nimbo;

/// <summary>The player's friends, and who would like to be one. Constraints may be null: then picture and online state come.</summary>
public interface IFriends
{
    /// <summary>An answer to another player's request; with his id.</summary>
    Signal<string> OnFriendAccepted { get; }
    Signal<string> OnFriendDeclined { get; }

    /// <summary>By whatever way.</summary>
    Signal<string> OnFriendAdded { get; }
    Signal<string> OnFriendRemoved { get; }

    void GetFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);
    void GetProfileFriends(string profileID, NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);

    /// <summary>Who waits for this player's answer.</summary>
    void GetRequestedFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);
    void CheckFriendship(string friendProfileID, Action<NimboCheckFriendshipResult>? result);
    void SendFriendsRequest(string friendProfileID, Action<NimboSendFriendsRequestResult>? result);
    void RemoveFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result);
    void DeclineFriendRequest(string friendProfileID, Action<NimboActionWithFriendResult>? result);
    void AcceptFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result);

    /// <summary>Without a request.</summary>
    void ForceAddFriend(string profileID, Action<NimboActionWithFriendResult>? result);
    void GetFriendsBadge(Action<NimboBadgeResult>? result);
    void GetSharedFriendsWithProfile(string profileID, NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);
}
