namespace Nimbo.UI;

/// <summary>
/// A badge that gets its number from the backend: when it is shown, after relevant events, and optionally at regular intervals.
/// </summary>
public abstract class BackendBadge : BaseBadge
{
    public abstract void Request();

    protected override void OnEnabled()
    {
        Refresh();
        StartUpdateInterval();
    }

    protected override void OnDisabled() => StopUpdateInterval();

    protected override void OnUpdateInterval() => Refresh();

    protected void Refresh()
    {
        if (PlayFabClientAPI.IsClientLoggedIn())
            Request(); // Nobody is signed in if the scene was started directly, without the sign-in screen.
    }

    protected void Show(NimboBadgeResult answer)
    {
        if (answer.IsSuccess && !IsDestroyed)
            UpdateCount(answer.Count);
    }
}
