namespace Nimbo.UI;

public static class ErrorMessages
{
    /// <summary>If the call has failed, shows the player why, and returns true.</summary>
    public static bool ShowError(this NimboBaseResult answer)
    {
        if (answer.IsSuccess)
            return false;
        new PopupViewer().ShowFabError(answer.Error!);
        return true;
    }
}
