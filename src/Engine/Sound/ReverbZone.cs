namespace ZarnEngine;

/// <summary>A room with reverb. While the listener is inside, every sound that has a position echoes.</summary>
public sealed class ReverbZone : Component
{
    /// <summary>Distance from the object, in meters, up to which the reverb has its full level.</summary>
    public float MinDistance { get; set; } = 10f;

    /// <summary>Distance from the object, in meters, beyond which there is no reverb.</summary>
    public float MaxDistance { get; set; } = 15f;

    /// <summary>Time until an echo has decayed by 60 dB.</summary>
    public float Seconds { get; set; } = 1.2f;

    /// <summary>Volume relative to the direct sound, 0 to 1.</summary>
    public float Level { get; set; } = 0.5f;

    protected internal override void OnEnabled() => Game.Current.Sound.Add(this);

    protected internal override void OnDisabled() => Game.Current.Sound.Remove(this);

    internal float LevelAt(float distance) =>
        Level * (distance <= MinDistance ? 1f : Math.Clamp((MaxDistance - distance) / MathF.Max(MaxDistance - MinDistance, 1e-3f), 0f, 1f));
}
