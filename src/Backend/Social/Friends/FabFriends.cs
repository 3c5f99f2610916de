/*
 * Builds the backend calls for friend lists, friend requests and the friends badge, and keeps no
 * state. The list calls send profile constraints and share one answer type. Calls that need only a
 * profile and a friend go through CallFor, where the function name decides what happens between
 * the two.
 */
namespace Nimbo;

/// <summary>Backend calls for friends.</summary>
public sealed class FabFriends : FabExecuter
{
    public BackendCall<FunctionFriendsResult> GetFriendsList(string profileID, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<FunctionFriendsResult>(
            AzureFunctions.GetFriendsList,
            new FunctionGetFriendsListRequest { ProfileID = profileID, Constraints = constraints }
        );

    /// <summary>
    /// Sends the same request as GetFriendsList and gets the same answer type, so only the function
    /// name selects this list.
    /// </summary>
    public BackendCall<FunctionFriendsResult> GetRequestedFriendsList(string profileID, NimboProfileConstraints constraints) =>
        BackendCall.ToFunction<FunctionFriendsResult>(
            AzureFunctions.GetRequestedFriendsList,
            new FunctionGetFriendsListRequest { ProfileID = profileID, Constraints = constraints }
        );

    /// <summary>
    /// Compares two profiles and also needs constraints, which the request of CallFor doesn't have,
    /// so it fills its own.
    /// </summary>
    public BackendCall<FunctionFriendsResult> GetSharedFriends(
        string profileID,
        string withProfileID,
        NimboProfileConstraints constraints
    ) =>
        BackendCall.ToFunction<FunctionFriendsResult>(
            AzureFunctions.GetSharedFriends,
            new FunctionGetSharedFriendsRequest
            {
                ProfileID = profileID,
                Constraints = constraints,
                WithProfileID = withProfileID,
            }
        );

    /// <summary>
    /// Needs no constraints, as the answer is a badge and not a list of profiles.
    /// </summary>
    public BackendCall<FunctionBadgeResult> GetFriendsBadge(string profileID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetFriendsBadge, new FunctionBaseRequest { ProfileID = profileID });

    public BackendCall<FunctionCheckFriendshipResult> CheckFriendship(string profileID, string friendID) =>
        CallFor<FunctionCheckFriendshipResult>(AzureFunctions.CheckFriendship, profileID, friendID);

    /// <summary>
    /// Sending, removing, accepting, declining and forcing share one answer type, so a caller can
    /// handle them alike.
    /// </summary>
    public BackendCall<FunctionFriendRequestResult> SendFriendsRequest(string profileID, string friendID) =>
        CallFor<FunctionFriendRequestResult>(AzureFunctions.SendFriendRequest, profileID, friendID);

    public BackendCall<FunctionFriendRequestResult> RemoveFriend(string profileID, string friendID) =>
        CallFor<FunctionFriendRequestResult>(AzureFunctions.RemoveFriend, profileID, friendID);

    public BackendCall<FunctionFriendRequestResult> AcceptFriend(string profileID, string friendID) =>
        CallFor<FunctionFriendRequestResult>(AzureFunctions.AcceptFriendRequest, profileID, friendID);

    public BackendCall<FunctionFriendRequestResult> DeclineFriend(string profileID, string friendID) =>
        CallFor<FunctionFriendRequestResult>(AzureFunctions.DeclineFriendRequest, profileID, friendID);

    public BackendCall<FunctionFriendRequestResult> ForceAddFriend(string profileID, string friendID) =>
        CallFor<FunctionFriendRequestResult>(AzureFunctions.ForceAddFriend, profileID, friendID);

    /// <summary>
    /// Both IDs are strings, so swapping them compiles but reverses the roles: CallFor(f, "p1",
    /// "p2") sends "p1" as ProfileID and "p2" as FriendProfileID. T must match the answer of the
    /// named function.
    /// </summary>
    static BackendCall<T> CallFor<T>(string function, string profileID, string friendID) =>
        BackendCall.ToFunction<T>(function, new FunctionFriendsRequest { ProfileID = profileID, FriendProfileID = friendID });
}
