using System.Numerics;

namespace ZarnEngine;

/// <summary>A point or spot light in the layout that the shaders expect, in linear color.</summary>
public readonly struct LocalLight
{
    /// <summary>Position, and 1 / range² in W.</summary>
    public readonly Vector4 Place;

    /// <summary>Color times intensity, and the cosine of a spot's outer edge in W.</summary>
    public readonly Vector4 Color;

    /// <summary>Direction of a spot, and 1 / (inner cosine − outer cosine) in W.</summary>
    public readonly Vector4 Aim;

    /// <summary>Center of the smallest sphere around everything that the light reaches.</summary>
    readonly Vector3 middle;

    /// <summary>Radius of the smallest sphere around everything that the light reaches.</summary>
    readonly float reach;

    /// <param name="darkness">How dark it is outside, from 0 to 1. Affects only street lamps.</param>
    public LocalLight(Light light, float darkness)
    {
        // The light fades out over the outer half of the cone.
        const float SoftEdge = 0.5f;
        var range = MathF.Max(light.Range, 0.01f);
        var half = light.SpotAngle * MathF.PI / 360f;
        var isSpot = light.Kind == LightKind.Spot;
        var (inside, outside) = isSpot ? (MathF.Cos(half * SoftEdge), MathF.Cos(half)) : (1f, -2f);
        var color = light.Color.ToLinear() * (light.IsStreetLamp ? light.Intensity * darkness : light.Intensity);
        Place = new(light.Transform.Position, 1f / (range * range));
        Color = color with { W = outside };
        Aim = new(light.Transform.Forward, 1f / MathF.Max(inside - outside, 1e-3f));
        // The smallest sphere around a narrow cone passes through the lamp. Around a wide cone, its center is the middle of the far edge.
        float ahead;
        if (!isSpot)
            ahead = 0f;
        else
            ahead = half < MathF.PI / 4f ? range / (2f * outside) : range * MathF.Max(outside, 0f);
        middle = light.Transform.Position + light.Transform.Forward * ahead;
        if (!isSpot || outside <= 0f)
            reach = range;
        else
            reach = half < MathF.PI / 4f ? ahead : range * MathF.Sin(half);
    }

    public bool Reaches(in Bounds box) => Vector3.DistanceSquared(box.ClosestPoint(middle), middle) < reach * reach;

    /// <summary>Returns the light at a point, by the same formula as in the shaders.</summary>
    public Vector3 At(Vector3 point)
    {
        var offset = point - new Vector3(Place.X, Place.Y, Place.Z);
        var squared = offset.LengthSquared();
        var near = 1f - squared * Place.W;
        if (near <= 0f || squared < 1e-4f)
            return Vector3.Zero;
        var cone = Math.Clamp((Vector3.Dot(offset, new(Aim.X, Aim.Y, Aim.Z)) / MathF.Sqrt(squared) - Color.W) * Aim.W, 0f, 1f);
        return new Vector3(Color.X, Color.Y, Color.Z) * (near * near * cone * cone * (3f - 2f * cone));
    }
}
