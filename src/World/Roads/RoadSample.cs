using System.Numerics;

namespace ZarnWorld;

/// <summary>A cross section of the road at one distance from its start.</summary>
public readonly record struct RoadSample(RoadPoint Design, Vector3 Position, Vector3 Forward, Vector3 Right, Vector3 Up)
{
    /// <summary>Distance from the road's start, in meters.</summary>
    public float Distance { get; init; }
    public float Width { get; init; }

    /// <summary>1 / radius, in 1/m. Positive for right-hand bends.</summary>
    public float Curvature { get; init; }

    /// <summary>Size of the curbs on both sides, 0 to 1.</summary>
    public float Curb { get; init; }

    /// <summary>Distance from the road's center to where the verge begins, in meters.</summary>
    public float EdgeWithCurb => Width / 2f + RoadBuilder.CurbWidth * Curb;

    /// <summary>A point relative to the road's center, in the road's banked plane.</summary>
    public Vector3 At(float right, float up = 0f) => Position + Right * right + Up * up;
}
