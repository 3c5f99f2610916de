namespace ZarnEngine;

public enum ForceMode
{
    /// <summary>Newtons, over the coming step.</summary>
    Force,

    /// <summary>m/s², whatever the mass.</summary>
    Acceleration,

    /// <summary>N·s, at once.</summary>
    Impulse,

    /// <summary>m/s, whatever the mass.</summary>
    VelocityChange,
}
