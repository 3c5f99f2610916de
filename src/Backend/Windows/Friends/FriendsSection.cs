namespace Nimbo.UI;

/// <summary>One of the window's lists. It reloads each time it is shown, and on changes while it is visible.</summary>
public abstract class FriendsSection : Component
{
    [Authored]
    public FriendsListScroller Scroller = null!;

    /// <summary>Hint for the player while the list is empty.</summary>
    [Authored]
    public TextLabel Empty = null!;

    [Runtime]
    bool isFilled;

    /// <summary>Number of the latest request. Responses to older ones are ignored.</summary>
    [Runtime]
    int request;

    public IFriends Friends => NimboModule.Get<NimboFriendsModule>();
    protected static FriendsPrefabs Prefabs => NimboScriptable.Get<FriendsPrefabs>();

    public abstract FriendsTabTitle TabTitle { get; }
    protected abstract SceneObject Row { get; }
    protected abstract void Ask(Action<NimboGetFriendsResult> done);

    public void Display()
    {
        var own = ++request;
        Ask(answer =>
        {
            if (own != request || !IsActiveAndEnabled)
                return;
            if (answer.IsSuccess)
                OnFriendsGet(answer.Friends);
            else
                LoadTrouble.Retry(this, answer.Error!, Display);
        });
    }

    protected virtual void OnFriendsGet(List<ProfileEntity> friends)
    {
        Empty.SceneObject.SetActive(friends.Count == 0);
        if (isFilled)
            Scroller.Renew(friends);
        else
            Scroller.Spawn(Row, friends);
        isFilled = true;
    }

    public void Clean()
    {
        isFilled = false;
        request = request + 1;
        Scroller.HideAll();
        Empty.Hidden();
    }

    public void Hide() => SceneObject.SetActive(false);
}
