using System.Numerics;

namespace ZarnWorld;

/// <summary>A way through a wall of a building.</summary>
/// <param name="Place">On the floor, in the building's own frame.</param>
/// <param name="IsAcross">The wall runs along x: one walks through along z.</param>
/// <param name="Width">Metres.</param>
public sealed record Doorway(string Name, Vector3 Place, bool IsAcross, float Width = 1.4f)
{
    /// <summary>Metres: between rooms, and in the walls outside.</summary>
    public const float Height = 2.2f,
        OuterHeight = Height + 0.2f;
}
