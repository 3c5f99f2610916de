/*
 * Serves the friends calls by sending the current player's ID to FabFriends and turning each
 * answer into a Nimbo result for the callback. The list calls share one reader and one set of
 * default constraints. The calls that change a friendship share Notify, which fills the result and
 * raises the signals. Nothing is cached here, so each read goes through FabFriends again.
 */
namespace Nimbo;

/// <inheritdoc cref="IFriends"/>
public sealed class NimboFriendsModule : NimboModule, IFriends
{
    /// <summary>
    /// Init fills these three fields, so no other method may run before it.
    /// </summary>
    IProfile Profile = null!;
    FabFriends FabFriends = null!;
    ProfileConfigData ProfileConfig = null!;

    public Signal<string> OnFriendAccepted { get; } = new();
    public Signal<string> OnFriendDeclined { get; } = new();
    public Signal<string> OnFriendAdded { get; } = new();
    public Signal<string> OnFriendRemoved { get; } = new();

    protected override void Init()
    {
        Profile = Get<NimboProfileModule>();
        FabFriends = FabExecuter.Get<FabFriends>();
        ProfileConfig = NimboScriptable.Get<ProfileConfigData>();
    }

    // ---- Reading ----

    public void GetFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result) =>
        GetProfileFriends(Profile.ProfileID, constraints, result);

    /// <summary>
    /// Null constraints are replaced here, which lets GetFriends pass its own on unchecked.
    /// </summary>
    public void GetProfileFriends(string profileID, NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result) =>
        FabFriends.GetFriendsList(profileID, constraints ?? GetDefaultProfileConstraints()).Report(result, Read);

    public void GetRequestedFriends(NimboProfileConstraints? constraints, Action<NimboGetFriendsResult>? result) =>
        FabFriends.GetRequestedFriendsList(Profile.ProfileID, constraints ?? GetDefaultProfileConstraints()).Report(result, Read);

    public void GetSharedFriendsWithProfile(
        string profileID,
        NimboProfileConstraints? constraints,
        Action<NimboGetFriendsResult>? result
    ) =>
        FabFriends
            .GetSharedFriends(Profile.ProfileID, profileID, constraints ?? GetDefaultProfileConstraints())
            .Report(result, (answer, r) =>
            {
                Read(answer, r);
                // Must come after Read, which copies answer.Max. A list of shared friends reports
                // no limit, so 12 shared friends give CurrentCount 12 and MaxValue 0.
                r.MaxValue = 0;
            });

    /// <summary>
    /// The count is taken from the profiles received, not from a number in the answer. With
    /// Profiles null the list is empty and CurrentCount is 0, while MaxValue still comes from the
    /// answer.
    /// </summary>
    static void Read(FunctionFriendsResult answer, NimboGetFriendsResult r)
    {
        r.Friends = [.. (answer.Profiles ?? []).Values];
        r.MaxValue = answer.Max;
        r.CurrentCount = r.Friends.Count;
    }

    public void GetFriendsBadge(Action<NimboBadgeResult>? result) =>
        FabFriends.GetFriendsBadge(Profile.ProfileID).Report(result, (answer, r) => r.Count = answer.Count);

    public void CheckFriendship(string friendProfileID, Action<NimboCheckFriendshipResult>? result) =>
        FabFriends
            .CheckFriendship(Profile.ProfileID, friendProfileID)
            .Report(result, (answer, r) =>
            {
                // The ID comes from the answer rather than from the argument. The flags change
                // names on the way: IsFriend becomes ExistAsAcceptedFriend and IsInRequestList
                // becomes ExistAsRequestedFriend.
                r.FriendID = answer.FriendProfileID;
                r.ExistAsAcceptedFriend = answer.IsFriend;
                r.ExistAsRequestedFriend = answer.IsInRequestList;
                r.WaitForProfileAccept = answer.WaitForProfileAccept;
            });

    /// <summary>
    /// Built anew for each call, so the online status follows the config's current setting.
    /// </summary>
    NimboProfileConstraints GetDefaultProfileConstraints() =>
        new() { LoadAvatar = true, LoadOnlineStatus = ProfileConfig.EnableOnlineStatus };

    // ---- Requests and answers ----

    public void SendFriendsRequest(string friendProfileID, Action<NimboSendFriendsRequestResult>? result) =>
        FabFriends
            .SendFriendsRequest(Profile.ProfileID, friendProfileID)
            .Report(result, (answer, r) => r.FriendID = answer.FriendProfileID);

    public void RemoveFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result) =>
        FabFriends.RemoveFriend(Profile.ProfileID, friendProfileID).Report(result, (answer, r) => Notify(answer, r, OnFriendRemoved));

    public void DeclineFriendRequest(string friendProfileID, Action<NimboActionWithFriendResult>? result) =>
        FabFriends.DeclineFriend(Profile.ProfileID, friendProfileID).Report(result, (answer, r) => Notify(answer, r, OnFriendDeclined));

    /// <summary>
    /// Raises two signals, in the order given: listeners of OnFriendAccepted run before those of
    /// OnFriendAdded. ForceAddFriend raises only the second, since no request was accepted by the
    /// player.
    /// </summary>
    public void AcceptFriend(string friendProfileID, Action<NimboActionWithFriendResult>? result) =>
        FabFriends
            .AcceptFriend(Profile.ProfileID, friendProfileID)
            .Report(result, (answer, r) => Notify(answer, r, OnFriendAccepted, OnFriendAdded));

    public void ForceAddFriend(string profileID, Action<NimboActionWithFriendResult>? result) =>
        FabFriends.ForceAddFriend(Profile.ProfileID, profileID).Report(result, (answer, r) => Notify(answer, r, OnFriendAdded));

    /// <summary>
    /// Sets FriendID first, because the signals send that same value. The span can't be stored for
    /// later, so the signals are raised before this method returns.
    /// </summary>
    static void Notify(FunctionFriendRequestResult answer, NimboActionWithFriendResult r, params ReadOnlySpan<Signal<string>> signals)
    {
        r.FriendID = answer.FriendProfileID;
        foreach (var signal in signals)
            signal.Raise(r.FriendID);
    }
}
