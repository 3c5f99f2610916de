namespace Nimbo;

/// <summary>
/// The player's friends and friend requests. If a call doesn't say which data to load, it gets each player's avatar, and the online status
/// if that's enabled.
/// </summary>
public interface IFriends
{
    /// <summary>Raised with the other player's ID when this player has accepted a friend request.</summary>
    Signal<string> OnFriendAccepted { get; }

    /// <summary>Raised with the other player's ID when this player has declined a friend request.</summary>
    Signal<string> OnFriendDeclined { get; }

    /// <summary>Raised with the new friend's ID after <see cref="AcceptFriend"/> or <see cref="ForceAddFriend"/> has succeeded.</summary>
    Signal<string> OnFriendAdded { get; }

    Signal<string> OnFriendRemoved { get; }

    void GetFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);
    void GetProfileFriends(string profileID, NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);

    /// <summary>Gets the players whose friend requests this player hasn't answered yet.</summary>
    void GetRequestedFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);

    void CheckFriendship(string friendProfileID, Action<NimboCheckFriendshipResult>? result);
    void SendFriendsRequest(string friendProfileID, Action<NimboSendFriendsRequestResult>? result);
    void RemoveFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result);
    void DeclineFriendRequest(string friendProfileID, Action<NimboActionWithFriendResult>? result);
    void AcceptFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result);

    /// <summary>
    /// Adds a friend at once. Simulated players always accept; a real player must have sent this player a friend request.
    /// </summary>
    void ForceAddFriend(string profileID, Action<NimboActionWithFriendResult>? result);

    void GetFriendsBadge(Action<NimboBadgeResult>? result);
    void GetSharedFriendsWithProfile(string profileID, NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result);
}
