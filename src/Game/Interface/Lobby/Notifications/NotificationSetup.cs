namespace ZarnStudios;

/// <summary>Registers the game's notification channel before the first reminder is sent.</summary>
[CallOrder(-1)]
public sealed class NotificationSetup : Component
{
    public const string Channel = "default_channel";

    protected override void OnStart() =>
        Game.Current.Outside.Notifications.RegisterChannel(
            new(Channel, "Default Channel", "Generic notifications", NotificationImportance.Default)
        );
}
