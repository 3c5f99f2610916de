using System.Numerics;

namespace ZarnWorld;

/// <summary>A point that a road runs through; what it says holds from here on and passes over smoothly.</summary>
public sealed record RoadPoint(float X, float Z, float Height = 0f)
{
    /// <summary>The width of the asphalt, metres.</summary>
    public float Width { get; init; } = 11f;

    /// <summary>Degrees; positive leans to the right, as a right-hand bend wants it.</summary>
    public float Bank { get; init; }
    public Ground Surface { get; init; } = Ground.Asphalt;

    /// <summary>Only raced on: no dashes in the middle, but rubber where everybody drives.</summary>
    public bool IsTrack { get; init; }

    /// <summary>What lies beside the road.</summary>
    public Ground LeftSide { get; init; } = Ground.Grass;
    public Ground RightSide { get; init; } = Ground.Grass;
    public RoadBarrier LeftBarrier { get; init; }
    public RoadBarrier RightBarrier { get; init; }
    public RoadCover Cover { get; init; }

    public Vector3 Position => new(X, Height, Z);
}
