namespace Nimbo.UI;

/// <summary>Row of the friends whom the player has in common with another player.</summary>
public sealed class SharedFriendsLoader : Component
{
    const int Tiles = 10;

    [Authored]
    public FriendsListScroller Scroller = null!;

    [Authored]
    public TextLabel Empty = null!;

    [Runtime]
    public FriendsPrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public IFriends Friends { get; private set; } = null!;

    /// <summary>Number of the latest request. Responses to older ones are ignored.</summary>
    [Runtime]
    int latestRequest;

    protected override void OnCreated()
    {
        Prefabs = NimboScriptable.Get<FriendsPrefabs>();
        Friends = NimboModule.Get<NimboFriendsModule>();
    }

    public void LoadFriends(string profileID)
    {
        Scroller.HideAll();
        Empty.Hidden();
        var thisRequest = ++latestRequest;
        Friends.GetSharedFriendsWithProfile(profileID, null, answer =>
        {
            if (thisRequest == latestRequest && !IsDestroyed)
                OnFriendsGet(answer);
        });
    }

    void OnFriendsGet(NimboGetFriendsResult answer)
    {
        if (!answer.IsSuccess)
            return;
        Empty.SceneObject.SetActive(answer.Friends.Count == 0);
        Scroller.Spawn(Prefabs.SharedFriendUI, answer.Friends);
    }

    internal static SharedFriendsLoader Add(Component parent)
    {
        const float headHeight = 40f;
        var area = Kit.Area(parent, "Shared friends");
        Kit.Caption(area, "Mutual friends").At(0f, 1f, 8f);
        var list = Kit.RowList(area, "Friends", 12f).Filling(0f, 0f, 0f, headHeight);
        var empty = Kit.Text(area, "None yet", Sizes.Body, "Empty", color: Palette.Muted).At(0f, 1f, 8f, -headHeight - 16f).Hidden();
        return area.SceneObject.AddComponent<SharedFriendsLoader>(l =>
            (l.Scroller, l.Empty) = (list.Rows<FriendsListScroller>(Tiles), empty)
        );
    }
}
