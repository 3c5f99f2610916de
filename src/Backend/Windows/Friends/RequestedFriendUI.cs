namespace Nimbo.UI;

/// <summary>A friend request. After the player's answer, the list reloads automatically.</summary>
public sealed class RequestedFriendUI : FriendUI
{
    public void AcceptFriend() => Friends.AcceptFriend(CurrentFriend!.ProfileID, ShowError);

    public void DeclineFriend() => Friends.DeclineFriendRequest(CurrentFriend!.ProfileID, ShowError);

    static void ShowError(NimboActionWithFriendResult answer)
    {
        answer.ShowError();
    }

    internal static new void Build(RectTransform root)
    {
        var look = PlayerRow.Add(root);
        var row = Add<RequestedFriendUI>(root, look);
        PlayerRow.AddAnswers(look.Line, row, nameof(AcceptFriend), nameof(DeclineFriend));
    }
}
