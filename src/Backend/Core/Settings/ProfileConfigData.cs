namespace Nimbo;

public enum OnlineStatusBehavior
{
    LOOP_UPDATE,
    WHEN_SPECIFIC_CALLS,
    CUSTOM,
}

public enum AvatarDisplayOptions
{
    ONLY_DEFAULT,
    LOAD_AVATAR_URL,
    LOAD_AVATAR_SPRITE,
}

public sealed class ProfileConfigData : NimboScriptable
{
    public override string ResourcePath => "Scriptable/Core/ProfileConfigData";

    public bool EnableOnlineStatus;
    public OnlineStatusBehavior OnlineUpdateBehavior;

    /// <summary>Seconds without a report after which the player appears offline to others.</summary>
    public int ConsiderInactiveAfter = 60;

    /// <summary>Seconds between reports that the player is online.</summary>
    public int UpdateInterval = 10;

    /// <summary>Cloud functions that trigger a report when they are called.</summary>
    public List<string>? TriggerMethods;

    public AvatarDisplayOptions AvatarDisplay;
    public bool UseCacheForAvatars;
    public Sprite? DefaultAvatar;

    public bool UseImageCache => UseCacheForAvatars;
}
