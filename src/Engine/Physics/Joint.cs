using System.Numerics;

namespace ZarnEngine;

/// <summary>Ties this object's body to another, or to the world. A broken joint is gone and reads as absent.</summary>
public abstract class Joint : Component
{
    public RigidBody? ConnectedBody { get; set; }
    /// <summary>In this body's own space.</summary>
    public Vector3 Anchor { get; set; }
    /// <summary>Work out <see cref="ConnectedAnchor"/> from where both bodies stand.</summary>
    public bool AutoConnectedAnchor { get; set; } = true;
    public Vector3 ConnectedAnchor { get; set; }
    public Vector3 Axis { get; set; } = Vector3.UnitX;
    public bool EnableCollision { get; set; }
    /// <summary>N.</summary>
    public float BreakForce { get; set; } = float.PositiveInfinity;
    /// <summary>N·m.</summary>
    public float BreakTorque { get; set; } = float.PositiveInfinity;
}
