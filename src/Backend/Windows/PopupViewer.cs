namespace Nimbo.UI;

/// <summary>
/// The pop-ups of the whole game. It holds no state: make one for each use. Each kind of pop-up exists once in a
/// scene; a new request takes the place of the one before.
/// </summary>
public partial class PopupViewer
{
    static PopupPrefabs Templates => NimboScriptable.Get<PopupPrefabs>();
    static bool IsMessageOpen => UIView.GetInstance(Templates.SimplePopup) is { ActiveSelf: true };

    public void ShowSimplePopup(PopupRequest request) => Show<SimplePopup>(Templates.SimplePopup).Setup(request);

    public void ShowFabError(NimboError error) => ShowSimplePopup(new("Error", error.ForPlayer));

    public void ShowStackError(NimboError error) => ShowFabError(error);

    public void ShowYesNoPopup(YesOrNoPopupRequest request) => Show<YesNoPopup>(Templates.YesNoPopup).Setup(request);

    public void ShowEditTextPopup(EditTextPopupRequest request) => Show<EditTextPopup>(Templates.EditTextPopup).Setup(request);

    public void ShowChangeRolePopup(ChangeRolePopupRequest request) => Show<ChangeRolePopup>(Templates.ChangeRolePopup).Setup(request);

    public void ShowItemPopup(string itemID, string title, Action? onOk) => Show<ItemPopup>(Templates.ItemPopup).Setup(itemID, title, onOk);

    /// <summary>A message that the player is reading stays in place of this one, and his answer counts for both.</summary>
    public void ShowOrJoinSimplePopup(PopupRequest request)
    {
        if (IsMessageOpen)
            Show<SimplePopup>(Templates.SimplePopup).CurrentAction += request.OnOkAction;
        else
            ShowSimplePopup(request);
    }

    /// <param name="note">Who gets it, and when.</param>
    public void ShowRewardPopup(RewardObject prize, string note = "")
    {
        var drawer = Show<RewardDrawer>(Templates.RewardPopup);
        drawer.Display(prize);
        var line = drawer.GetComponent<RewardPopup>()!.Note;
        line.Say(note);
        line.SceneObject.SetActive(note != "");
    }

    /// <summary>Not counted: the first call that hides it does so.</summary>
    public void ShowLoadingPopup() => ShowCover(Templates.LoadingPopup);

    public void HideLoadingPopup() => UIView.HideWindow(Templates.LoadingPopup);

    /// <summary>A cover over changes of the surroundings.</summary>
    public void ShowLoadingFadePopup() => ShowCover(Templates.FadePopup);

    public void HideLoadingFadePopup() => UIView.HideWindow(Templates.FadePopup);

    /// <summary>All windows and questions; the covers stay.</summary>
    public void CloseAllButCovers() => UIView.CloseOpen(Templates.LoadingPopup, Templates.FadePopup);

    /// <summary>Behind a message: that may tell why the wait is long.</summary>
    static void ShowCover(SceneObject template)
    {
        UIView.ShowWindow(template);
        if (IsMessageOpen)
            UIView.ShowWindow(Templates.SimplePopup);
    }

    static T Show<T>(SceneObject template)
        where T : Component => UIView.ShowWindow(template).GetComponent<T>()!;
}
