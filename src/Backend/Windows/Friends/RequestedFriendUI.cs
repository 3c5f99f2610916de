namespace Nimbo.UI;

/// <summary>A friend request.</summary>
public sealed class RequestedFriendUI : FriendUI
{
    public void AcceptFriend() => Friends.AcceptFriend(CurrentFriend!.ProfileID, Answered(CurrentFriend.ProfileID));

    public void DeclineFriend() => Friends.DeclineFriendRequest(CurrentFriend!.ProfileID, Answered(CurrentFriend.ProfileID));

    Action<NimboActionWithFriendResult> Answered(string requestedID) =>
        answer =>
        {
            LiveRow.EndAction(this, answer.IsSuccess && requestedID == CurrentFriend?.ProfileID);
            answer.ShowError();
        };

    internal static new void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        var row = Add<RequestedFriendUI>(root, look);
        PlayerRow.AddAnswers(look.Line, row, nameof(AcceptFriend), nameof(DeclineFriend));
    }
}
