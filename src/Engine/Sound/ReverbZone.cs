namespace ZarnEngine;

/// <summary>A room that echoes: whoever listens inside hears all sounds that have a place ring on.</summary>
public sealed class ReverbZone : Component
{
    /// <summary>Metres from its object up to which the whole echo is heard, and from which on none.</summary>
    public float MinDistance { get; set; } = 10f;
    public float MaxDistance { get; set; } = 15f;

    /// <summary>Until an echo has lost 60 dB.</summary>
    public float Seconds { get; set; } = 1.2f;

    /// <summary>Loudness beside the sound itself, 0..1.</summary>
    public float Level { get; set; } = 0.5f;

    protected internal override void OnEnabled() => Game.Current.Sound.Add(this);

    protected internal override void OnDisabled() => Game.Current.Sound.Remove(this);

    internal float LevelAt(float distance) =>
        Level * (distance <= MinDistance ? 1f : Math.Clamp((MaxDistance - distance) / MathF.Max(MaxDistance - MinDistance, 1e-3f), 0f, 1f));
}
