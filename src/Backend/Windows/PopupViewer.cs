namespace Nimbo.UI;

/// <summary>The pop-ups of the whole game. It holds no state: make one for each use.</summary>
public partial class PopupViewer
{
    public void ShowLoadingPopup() { }
    public void HideLoadingPopup() { }
    /// <summary>A cover over changes of the surroundings.</summary>
    public void ShowLoadingFadePopup() { }
    public void HideLoadingFadePopup() { }
}
