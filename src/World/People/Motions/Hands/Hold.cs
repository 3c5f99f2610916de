using System.Numerics;

namespace ZarnWorld;

/// <summary>How something is held. Places count from the base of the neck, in the direction that is aimed; turns are degrees.</summary>
readonly record struct Hold
{
    /// <summary>Where the right palm closes round it, and how it is turned: muzzle down, to the right, top to the left.</summary>
    public Vector3 Place { get; init; }
    public Vector3 Turn { get; init; }

    /// <summary>Bow, turn and lean of the trunk, and of the head against it.</summary>
    public Vector3 Chest { get; init; }
    public Vector3 Head { get; init; }

    /// <summary>The left palm on the thing, in its own space, and where that hand's fingers and back point.</summary>
    public Vector3 Left { get; init; }
    public Vector3 LeftAlong { get; init; }
    public Vector3 LeftBack { get; init; }

    /// <summary>Degrees that the left thumb turns towards the body when that hand is somewhere else.</summary>
    public float LeftPalm { get; init; }

    /// <summary>Share of each arm that goes on as it did before: nothing to hold, or running.</summary>
    public float LeftKeeps { get; init; }
    public float RightKeeps { get; init; }

    /// <summary>How far outwards the elbows point.</summary>
    public float Elbows { get; init; }
}
