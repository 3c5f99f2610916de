namespace Nimbo.UI;

public static class FriendsTemplates
{
    public static FriendsPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            FriendsWindow = scenes.MakeWindowTemplate("Friends window", FriendsWindow.Build),
            FriendUI = scenes.MakeWindowTemplate("Friend", FriendUI.Build),
            RequestedFriendUI = scenes.MakeWindowTemplate("Request", RequestedFriendUI.Build),
            SharedFriendUI = scenes.MakeWindowTemplate("Shared friend", SharedFriendUI.Build),
        };
    }
}
