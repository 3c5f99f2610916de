namespace ZarnEngine;

public enum ForceMode
{
    /// <summary>In newtons, over the next step.</summary>
    Force,

    /// <summary>In m/s², regardless of the mass.</summary>
    Acceleration,

    /// <summary>In N·s, at once.</summary>
    Impulse,

    /// <summary>In m/s, regardless of the mass.</summary>
    VelocityChange,
}
