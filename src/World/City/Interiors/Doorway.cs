using System.Numerics;

namespace ZarnWorld;

/// <summary>An opening in a wall of a building.</summary>
/// <param name="Place">Position on the floor, in the building's local space.</param>
/// <param name="IsAlongX">Whether the wall runs along x, so that people walk through along z.</param>
/// <param name="Width">In meters.</param>
public sealed record Doorway(string Name, Vector3 Place, bool IsAlongX, float Width = 1.4f)
{
    /// <summary>Height of doorways between rooms, in meters.</summary>
    public const float Height = 2.2f;

    /// <summary>Height of doorways in the outer walls, in meters.</summary>
    public const float OuterHeight = Height + 0.2f;
}
