namespace Nimbo.UI;

/// <summary>A friend request. After the player's answer, the list reloads automatically.</summary>
public sealed class RequestedFriendUI : FriendUI
{
    public void AcceptFriend() => Friends.AcceptFriend(CurrentFriend!.ProfileID, Answered(CurrentFriend.ProfileID));

    public void DeclineFriend() => Friends.DeclineFriendRequest(CurrentFriend!.ProfileID, Answered(CurrentFriend.ProfileID));

    /// <summary>Hides the row at once, because reloading the list may take a while.</summary>
    Action<NimboActionWithFriendResult> Answered(string requestedID) =>
        answer =>
        {
            if (!answer.ShowError() && !IsDestroyed && requestedID == CurrentFriend?.ProfileID)
                SceneObject.SetActive(false);
        };

    internal static new void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        var row = Add<RequestedFriendUI>(root, look);
        PlayerRow.AddAnswers(look.Line, row, nameof(AcceptFriend), nameof(DeclineFriend));
    }
}
