namespace Nimbo.UI;

/// <summary>
/// A badge that asks the backend for its number: when it is shown, after relevant events, and at its interval. Errors change nothing.
/// </summary>
public abstract class AskingBadge : BaseBadge
{
    public abstract void Ask();

    protected override void OnEnabled()
    {
        AskAgain();
        StartUpdateInterval();
    }

    protected override void OnDisabled() => StopUpdateInterval();

    protected override void OnUpdateInterval() => AskAgain();

    protected void AskAgain()
    {
        if (PlayFabClientAPI.IsClientLoggedIn())
            Ask(); // A scene that was opened on its own has no signed-in player.
    }

    protected void Show(NimboBadgeResult answer)
    {
        if (answer.IsSuccess && !IsDestroyed)
            UpdateCount(answer.Count);
    }
}
