namespace ZarnEngine;

/// <summary>The point from which the world is heard. If there are several listeners, the one that was enabled last is used.</summary>
public sealed class AudioListener : Component
{
    [Runtime]
    internal HeardMotion Motion;

    /// <summary>Master volume.</summary>
    public static float Volume
    {
        get => Game.Current.Sound.Volume;
        set => Game.Current.Sound.Volume = value;
    }

    protected internal override void OnEnabled() => Game.Current.Sound.Add(this);

    protected internal override void OnDisabled() => Game.Current.Sound.Remove(this);
}
