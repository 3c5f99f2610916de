using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// How an item is held. Positions are relative to the base of the neck, and turn with the direction of aim. Rotations are in degrees.
/// </summary>
readonly record struct Hold
{
    /// <summary>Position of the item's grip, around which the right palm closes.</summary>
    public Vector3 Position { get; init; }

    /// <summary>
    /// Rotation of the item. Positive x turns the muzzle down, positive y turns it right, and positive z leans the item left.
    /// </summary>
    public Vector3 Rotation { get; init; }

    /// <summary>Forward bend, turn, and lean of the trunk.</summary>
    public Vector3 Chest { get; init; }

    /// <summary>Forward bend, turn, and lean of the head.</summary>
    public Vector3 Head { get; init; }

    /// <summary>Position of the left palm, in the item's space.</summary>
    public Vector3 Left { get; init; }

    /// <summary>Direction of the left hand's fingers, in the item's space.</summary>
    public Vector3 LeftAlong { get; init; }

    /// <summary>Direction of the back of the left hand, in the item's space.</summary>
    public Vector3 LeftBack { get; init; }

    /// <summary>How far the left thumb turns toward the body while that hand is off the item, in degrees.</summary>
    public float LeftPalm { get; init; }

    // How much each arm follows the underlying motion, such as a runner's arm swing, instead of the hold, 0 to 1.
    public float LeftKeeps { get; init; }
    public float RightKeeps { get; init; }

    /// <summary>How far outward the elbows point.</summary>
    public float Elbows { get; init; }
}
