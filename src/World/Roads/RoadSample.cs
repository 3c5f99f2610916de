using System.Numerics;

namespace ZarnWorld;

/// <summary>The road at one distance from its start.</summary>
public readonly record struct RoadSample(RoadPoint Design, Vector3 Position, Vector3 Forward, Vector3 Right, Vector3 Up)
{
    /// <summary>Metres from the start.</summary>
    public float Distance { get; init; }
    public float Width { get; init; }

    /// <summary>1 over the radius; positive bends to the right.</summary>
    public float Curvature { get; init; }

    /// <summary>0..1: how much of a kerb lies at each edge.</summary>
    public float LeftKerb { get; init; }
    public float RightKerb { get; init; }

    /// <summary>From the middle to where the verge begins; the sign says on which side.</summary>
    public float EdgeWithKerb(float sign) => Width / 2f + RoadBuilder.KerbWidth * (sign > 0f ? RightKerb : LeftKerb);

    /// <summary>A place beside the middle of the road, in the road's own lean.</summary>
    public Vector3 At(float right, float up = 0f) => Position + Right * right + Up * up;
}
