namespace Nimbo.UI;

/// <summary>The built-in avatars, which the player can select and buy.</summary>
public sealed class AvatarSelector : Component
{
    [Authored]
    public AvatarListScroller Scroller = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public ProfilePrefabs Prefabs { get; private set; } = null!;

    /// <summary>True while a request is running. A second press must not buy the avatar again.</summary>
    [Runtime]
    bool isWaiting;

    protected override void OnCreated()
    {
        Profile = NimboModule.Get<NimboProfileModule>();
        Prefabs = NimboScriptable.Get<ProfilePrefabs>();
    }

    protected override void OnEnabled()
    {
        isWaiting = false;
        LoadAvatars();
    }

    public void LoadAvatars() =>
        Profile.GetProfileAvatarTableWithStates(answer =>
        {
            if (answer.IsSuccess)
                Show(answer, answer.TableWithStates);
            else
                PageReloader.Retry(this, answer.Error!, LoadAvatars);
        });

    public void DisplayAvatars(AvatarsTableWithStates? table)
    {
        Scroller.HideAll();
        if (table?.AvatarStates is not { } states)
            return;
        foreach (var row in Scroller.Spawn(Prefabs.AvatarState, states))
            row.GetComponent<AvatarStateDrawer>()!.SetCallbacks(SelectRequest, BuyRequest);
    }

    void SelectRequest(NimboAvatarState state) =>
        Ask(done => Profile.UpdateAvatarID(state.ID, answer => done(answer, answer.UpdatedStates)));

    void BuyRequest(NimboAvatarState state) => Ask(done => Profile.PurchaseAvatar(state.ID, answer => done(answer, answer.UpdatedStates)));

    void Ask(Action<Action<NimboBaseResult, AvatarsTableWithStates?>> request)
    {
        if (isWaiting)
            return;
        isWaiting = true;
        request(
            (answer, states) =>
            {
                isWaiting = false;
                Show(answer, states);
            }
        );
    }

    void Show(NimboBaseResult answer, AvatarsTableWithStates? states)
    {
        if (!IsActiveAndEnabled)
            return;
        if (answer.IsSuccess)
            DisplayAvatars(states);
        else
            new PopupViewer().ShowFabError(answer.Error!);
    }
}
