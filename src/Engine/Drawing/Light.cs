namespace ZarnEngine;

public enum LightKind
{
    Sun,
    Point,
    Spot,
}

/// <summary>
/// A sun, a point light, or a spotlight. Suns and spotlights shine along the forward axis. Of several suns, only the first active one is
/// used.
/// </summary>
/// <remarks>Fast flashes can trigger seizures. "Lights and effects" in docs/architecture.md says what is allowed.</remarks>
public sealed class Light : Component
{
    public LightKind Kind { get; set; }
    public Color Color { get; set; } = Color.White;
    public float Intensity { get; set; } = 1f;

    /// <summary>In meters, for point lights and spotlights.</summary>
    public float Range { get; set; } = 10f;

    /// <summary>Full opening angle of a spotlight, in degrees.</summary>
    public float SpotAngle { get; set; } = 45f;

    public bool CastsShadow { get; set; } = true;

    /// <summary>
    /// Whether the light grows stronger at nightfall and lights only movable objects. On the ground, a painted pool of light replaces it.
    /// </summary>
    public bool IsStreetLamp { get; set; }

    protected internal override void OnEnabled() => Game.Current.Drawing.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawing.Remove(this);
}
