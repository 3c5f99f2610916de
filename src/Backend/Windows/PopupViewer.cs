namespace Nimbo.UI;

/// <summary>Covers and messages over everything else.</summary>
public sealed class PopupViewer
{
    static PopupPrefabs Prefabs => NimboScriptable.Get<PopupPrefabs>();

    public void ShowLoadingPopup() => UIView.ShowWindow(Prefabs.LoadingPopup);
    public void HideLoadingPopup() => UIView.HideWindow(Prefabs.LoadingPopup);
    public void ShowLoadingFadePopup() => UIView.ShowWindow(Prefabs.FadePopup);
    public void HideLoadingFadePopup() => UIView.HideWindow(Prefabs.FadePopup);

    public void ShowSimplePopup(PopupRequest request) => UIView.ShowWindow(Prefabs.SimplePopup).GetComponent<SimplePopup>()!.Setup(request);
    public void ShowFabError(NimboError error) => ShowSimplePopup(new("Error", error.Message));
}
