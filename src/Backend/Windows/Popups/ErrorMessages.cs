namespace Nimbo.UI;

public static class ErrorMessages
{
    /// <summary>If the call has failed, shows the player why, and returns true.</summary>
    /// <param name="onOk">Called when the player closes the message.</param>
    public static bool ShowError(this NimboBaseResult answer, Action? onOk = null)
    {
        if (answer.IsSuccess)
            return false;
        new PopupViewer().ShowSimplePopup(new("Error", answer.Error!.ForPlayer, onOk));
        return true;
    }
}
