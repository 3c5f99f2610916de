using System.Numerics;

namespace ZarnWorld;

/// <summary>What the hands do with an item, on top of how they hold it.</summary>
readonly record struct Handling
{
    /// <summary>How far the item is moved from its usual hold (0) to one that allows working on it (1).</summary>
    public float WorkShare { get; init; }

    /// <summary>Offset of the item, in meters.</summary>
    public Vector3 Offset { get; init; }

    /// <summary>Rotation of the item, in degrees.</summary>
    public Vector3 Rotation { get; init; }

    public Vector3 Chest { get; init; }
    public Vector3 Head { get; init; }

    /// <summary>Offset of the left hand from its usual grip, in the item's space.</summary>
    public Vector3 Left { get; init; }

    /// <summary>How far the left hand has moved from the item (0) to <see cref="LeftPosition"/> (1).</summary>
    public float LeftFree { get; init; }

    /// <summary>Position of the free left hand, relative to the base of the neck.</summary>
    public Vector3 LeftPosition { get; init; }

    /// <summary>How far the right hand, with the item, has moved to <see cref="RightPosition"/>, 0 to 1.</summary>
    public float RightFree { get; init; }

    /// <summary>Position of the free right hand, relative to the base of the neck.</summary>
    public Vector3 RightPosition { get; init; }
}
