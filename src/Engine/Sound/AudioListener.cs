namespace ZarnEngine;

/// <summary>The ears; the one enabled last counts.</summary>
public sealed class AudioListener : Component
{
    [Runtime]
    internal HeardMotion Motion;

    /// <summary>The loudness of all sound.</summary>
    public static float Volume
    {
        get => Game.Current.Sound.Volume;
        set => Game.Current.Sound.Volume = value;
    }

    protected internal override void OnEnabled() => Game.Current.Sound.Add(this);

    protected internal override void OnDisabled() => Game.Current.Sound.Remove(this);
}
