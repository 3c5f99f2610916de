using System.Numerics;

namespace ZarnEngine;

public sealed class CapsuleCollider : Collider
{
    public Vector3 Centre { get; set; }
    public float Radius { get; set; } = 0.5f;
    /// <summary>From end to end, caps included.</summary>
    public float Height { get; set; } = 2f;
    /// <summary>0 x, 1 y, 2 z.</summary>
    public int Direction { get; set; } = 1;
}
