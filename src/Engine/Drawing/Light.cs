namespace ZarnEngine;

public enum LightKind
{
    Sun,
    Point,
    Spot,
}

/// <summary>Shines along its forward axis; the first active sun casts the shadows.</summary>
public sealed class Light : Component
{
    public LightKind Kind { get; set; }
    public Color Color { get; set; } = Color.White;
    public float Intensity { get; set; } = 1f;

    /// <summary>Metres, for point and spot lights.</summary>
    public float Range { get; set; } = 10f;

    /// <summary>Full opening angle of a spot, degrees.</summary>
    public float SpotAngle { get; set; } = 45f;
    public bool CastsShadow { get; set; } = true;

    /// <summary>Shines as much as it is dark, and only on what may move: on the ground lies a painted pool of light.</summary>
    public bool IsStreetLamp { get; set; }

    protected internal override void OnEnabled() => Game.Current.Drawing.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawing.Remove(this);
}
