using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves along a smooth line through its points.</summary>
public sealed class DollyCamera : VirtualCamera
{
    /// <summary>In the space of the object's parent.</summary>
    [Authored] public Vector3[] Points { get; set; } = [];
    /// <summary>0 at the first point, 1 at the last.</summary>
    public float Position { get; set; }
}
