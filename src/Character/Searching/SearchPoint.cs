using System.Numerics;

namespace ZarnCharacter;

/// <summary>A place where a character could hide.</summary>
public record struct SearchPoint
{
    public Vector3 Position;

    /// <summary>If the place can be seen from one side only, the direction toward that side.</summary>
    public Vector3 Normal;

    /// <summary>Position from which to look at the place.</summary>
    public Vector3 ApproachPosition;

    public bool HasNormal;

    /// <summary>Distance from which the place can be seen, in meters.</summary>
    public float Visibility;

    /// <summary>Index of the next place to the left along the same cover; -1 for none.</summary>
    public int Left = -1;

    /// <summary>Index of the next place to the right along the same cover; -1 for none.</summary>
    public int Right = -1;

    /// <summary>Whether a character must go to the place to see it.</summary>
    public bool RequiresReaching;

    public SearchPoint() { }
}
