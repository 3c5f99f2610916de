namespace Nimbo.UI;

/// <summary>Asks the backend for its number when it is shown, after news, and at its interval. A failed answer changes nothing.</summary>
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
            Ask(); // Else the scene was opened by itself.
    }

    protected void Show(NimboBadgeResult answer)
    {
        if (answer.IsSuccess && !IsDestroyed)
            UpdateCount(answer.Count);
    }
}
