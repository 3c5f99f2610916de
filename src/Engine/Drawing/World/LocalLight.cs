using System.Numerics;

namespace ZarnEngine;

/// <summary>A point or spot light as the shaders want it, in linear light.</summary>
public readonly struct LocalLight
{
    /// <summary>Place, 1 / range².</summary>
    public readonly Vector4 Place;

    /// <summary>Colour times intensity, cosine of a spot's outer edge.</summary>
    public readonly Vector4 Color;

    /// <summary>Where a spot shines, 1 / (cosine inside the edge - outside).</summary>
    public readonly Vector4 Aim;

    /// <summary>The smallest ball around all that it shines on.</summary>
    readonly Vector3 middle;
    readonly float reach;

    /// <param name="darkness">How dark the hour is, 0..1; counts for street lamps.</param>
    public LocalLight(Light light, float darkness)
    {
        // From full light to none over the outer half of the cone.
        const float SoftEdge = 0.5f;
        var range = MathF.Max(light.Range, 0.01f);
        var half = light.SpotAngle * MathF.PI / 360f;
        var isSpot = light.Kind == LightKind.Spot;
        var (inside, outside) = isSpot ? (MathF.Cos(half * SoftEdge), MathF.Cos(half)) : (1f, -2f);
        var color = light.Color.ToLinear() * (light.IsStreetLamp ? light.Intensity * darkness : light.Intensity);
        Place = new(light.Transform.Position, 1f / (range * range));
        Color = color with { W = outside };
        Aim = new(light.Transform.Forward, 1f / MathF.Max(inside - outside, 1e-3f));
        // A narrow cone's ball touches the lamp, a wide one's lies around its far edge.
        var ahead =
            !isSpot ? 0f
            : half < MathF.PI / 4f ? range / (2f * outside)
            : range * MathF.Max(outside, 0f);
        middle = light.Transform.Position + light.Transform.Forward * ahead;
        reach =
            !isSpot || outside <= 0f ? range
            : half < MathF.PI / 4f ? ahead
            : range * MathF.Sin(half);
    }

    public bool Reaches(in Bounds box) => Vector3.DistanceSquared(box.ClosestPoint(middle), middle) < reach * reach;

    /// <summary>As the shaders work it out.</summary>
    public Vector3 At(Vector3 point)
    {
        var way = point - new Vector3(Place.X, Place.Y, Place.Z);
        var squared = way.LengthSquared();
        var near = 1f - squared * Place.W;
        if (near <= 0f || squared < 1e-4f)
            return Vector3.Zero;
        var cone = Math.Clamp((Vector3.Dot(way, new(Aim.X, Aim.Y, Aim.Z)) / MathF.Sqrt(squared) - Color.W) * Aim.W, 0f, 1f);
        return new Vector3(Color.X, Color.Y, Color.Z) * (near * near * cone * cone * (3f - 2f * cone));
    }
}
