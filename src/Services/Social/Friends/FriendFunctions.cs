using Nimbo;

namespace ZarnServices;

[CloudFunctions, RunsSimulatedPlayers]
static class FriendFunctions
{
    // ---- Reading ----

    [ReadsOthers, Polled]
    public static FunctionFriendsResult GetFriendsList(PlayerCall call, FunctionGetFriendsListRequest body)
    {
        var friends = new Friendships(call);
        return Show(call, friends.Of(body.ProfileID!), body, friends.Rules.MaxFriend);
    }

    [Polled]
    public static FunctionFriendsResult GetRequestedFriendsList(PlayerCall call, FunctionGetFriendsListRequest body)
    {
        var friends = new Friendships(call);
        return Show(call, friends.RequestsTo(call.Player), body, friends.Rules.MaxRequested);
    }

    public static FunctionFriendsResult GetSharedFriends(PlayerCall call, FunctionGetSharedFriendsRequest body)
    {
        var friends = new Friendships(call);
        return Show(call, friends.Of(call.Player).Intersect(friends.Of(body.WithProfileID)), body, max: 0);
    }

    static FunctionFriendsResult Show(PlayerCall call, IEnumerable<string> players, FunctionGetFriendsListRequest body, int max) =>
        new() { Max = max, Profiles = players.ToDictionary(id => id, id => Summaries.Of(call, call.Players.Get(id), body.Constraints)) };

    [Polled]
    public static FunctionBadgeResult GetFriendsBadge(PlayerCall call, FunctionBaseRequest body) =>
        new() { Count = new Friendships(call).RequestsTo(call.Player).Count };

    public static FunctionCheckFriendshipResult CheckFriendship(PlayerCall call, FunctionFriendsRequest body)
    {
        var friends = new Friendships(call);
        return new()
        {
            FriendProfileID = body.FriendProfileID,
            IsFriend = friends.Are(call.Player, body.FriendProfileID),
            IsInRequestList = friends.HasAsked(body.FriendProfileID, call.Player),
            WaitForProfileAccept = friends.HasAsked(call.Player, body.FriendProfileID),
        };
    }

    // ---- Requests and answers ----

    public static FunctionFriendRequestResult SendFriendRequest(PlayerCall call, FunctionFriendsRequest body)
    {
        new Friendships(call).Ask(call.Player, Other(call, body));
        SimulatedPlayers.HearFriendRequest(call, body.FriendProfileID);
        return Done(body);
    }

    public static FunctionFriendRequestResult AcceptFriendRequest(PlayerCall call, FunctionFriendsRequest body)
    {
        var friends = new Friendships(call);
        if (!friends.HasAsked(Other(call, body), call.Player))
            throw new Refusal("The request was withdrawn.", ErrorCode.INVALID_INPUT);
        friends.Add(call.Player, body.FriendProfileID);
        return Done(body);
    }

    public static FunctionFriendRequestResult DeclineFriendRequest(PlayerCall call, FunctionFriendsRequest body)
    {
        new Friendships(call).Forget(body.FriendProfileID, call.Player);
        return Done(body);
    }

    public static FunctionFriendRequestResult RemoveFriend(PlayerCall call, FunctionFriendsRequest body)
    {
        new Friendships(call).Remove(call.Player, body.FriendProfileID);
        return Done(body);
    }

    /// <summary>
    /// Adds a friend immediately. A real player must have sent the caller a friend request before; a simulated one needn't.
    /// </summary>
    public static FunctionFriendRequestResult ForceAddFriend(PlayerCall call, FunctionFriendsRequest body)
    {
        var friends = new Friendships(call);
        if (!SimulatedPlayers.Include(call, Other(call, body)) && !friends.HasAsked(body.FriendProfileID, call.Player))
            throw new Refusal("Send a friend request first.", ErrorCode.NOT_ENOUGH_RIGHTS);
        friends.Add(call.Player, body.FriendProfileID);
        return Done(body);
    }

    static string Other(PlayerCall call, FunctionFriendsRequest body) =>
        body.FriendProfileID != call.Player
            ? call.Players.Get(body.FriendProfileID).Id
            : throw new Refusal("You can't add yourself as a friend.", ErrorCode.INVALID_INPUT);

    static FunctionFriendRequestResult Done(FunctionFriendsRequest body) => new() { FriendProfileID = body.FriendProfileID };
}
