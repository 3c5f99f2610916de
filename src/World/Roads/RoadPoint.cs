using System.Numerics;

namespace ZarnWorld;

/// <summary>A point that a road runs through. Its values apply up to the next point; width and banking change smoothly.</summary>
public sealed record RoadPoint(float X, float Z, float Height = 0f)
{
    /// <summary>Width of the surface, in meters.</summary>
    public float Width { get; init; } = 11f;

    /// <summary>Banking, in degrees. Positive leans to the right, as needed in a right-hand bend.</summary>
    public float Bank { get; init; }
    public Ground Surface { get; init; } = Ground.Asphalt;

    /// <summary>Whether this is a racetrack: no dashes in the middle, but rubber along the racing line.</summary>
    public bool IsTrack { get; init; }

    public Ground LeftGround { get; init; } = Ground.Grass;
    public Ground RightGround { get; init; } = Ground.Grass;
    public RoadBarrier LeftBarrier { get; init; }
    public RoadBarrier RightBarrier { get; init; }
    public RoadCover Cover { get; init; }

    public Vector3 Position => new(X, Height, Z);
}
