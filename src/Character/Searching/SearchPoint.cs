using System.Numerics;

namespace ZarnCharacter;

/// <summary>A place where somebody could hide.</summary>
public record struct SearchPoint
{
    public Vector3 Position;

    /// <summary>To the side from which it can be seen, where it has one.</summary>
    public Vector3 Normal;

    /// <summary>Where to stand to look at it.</summary>
    public Vector3 ApproachPosition;
    public bool HasNormal;

    /// <summary>Metres from which it can be seen.</summary>
    public float Visibility;

    /// <summary>The next places along the same cover; -1 is none.</summary>
    public int Left = -1,
        Right = -1;

    /// <summary>Only who stands there has seen it.</summary>
    public bool RequiresReaching;

    public SearchPoint() { }
}
