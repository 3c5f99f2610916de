using System.Numerics;

namespace ZarnWorld;

/// <summary>Tire, rim barrel and brake of a wheel, centered on the wheel. The outer side faces −x.</summary>
public static class WheelMeshes
{
    public const float Inch = 0.0254f;

    public static Mesh Tire(float radius, float width, float rimRadius)
    {
        var builder = new MeshBuilder(WheelSlots.Tire);
        var (half, shoulder, wall) = (width / 2, MathF.Min(0.022f, width * 0.1f), radius - rimRadius);
        // From the inner side over the tread to the outer side.
        Vector2[] profile =
        [
            new(half * 0.82f, rimRadius - 0.004f),
            new(half, radius - shoulder),
            new(shoulder - half, radius),
            new(shoulder * 0.15f - half, radius - shoulder * 0.9f),
            new(-half, rimRadius + wall * 0.55f),
            new(-half * 0.82f, rimRadius - 0.004f),
        ];
        Turn(builder, profile, 26);
        return builder.Build("Tyre").Mesh;
    }

    /// <summary>
    /// Builds a simplified tire for the middle distance. The face of the rim, including its dark inside, is a separate part.
    /// </summary>
    public static CarPiece Plain(float radius, float width, float rimRadius) =>
        CarPiece.Make("PlainWheel", builder => Plain(builder, radius, width, rimRadius, DetailLevel.Middle), isFar: true);

    /// <summary>Adds a simplified wheel. At <see cref="DetailLevel.Far"/>, it includes a plain rim.</summary>
    public static void Plain(MeshBuilder builder, float radius, float width, float rimRadius, DetailLevel detail)
    {
        var half = width / 2;
        builder.Slot(WheelSlots.Tire);
        switch (detail)
        {
            case DetailLevel.Middle:
                Turn(builder, [new(half, 0f), new(half, radius), new(-half * 0.92f, radius), new(-half * 0.95f, rimRadius)], 16);
                break;
            case DetailLevel.Far:
                Turn(builder, [new(half, 0f), new(half, radius), new(-half, radius), new(-half, rimRadius)], 8);
                builder.Slot(CarMaterials.RimPaint).Color = new(0.7f, 0.7f, 0.71f);
                Turn(builder, [new(-half, rimRadius), new(-half * 0.8f, 0f)], 8);
                builder.Color = Color.White;
                break;
            default:
                Turn(builder, [new(half, 0f), new(half, radius), new(-half, radius), new(-half, 0f)], 6);
                break;
        }
    }

    /// <summary>Builds the mesh that casts the wheel's shadow. It's slightly smaller, so that the wheel isn't in its own shadow.</summary>
    public static CarPiece Shadow(float radius, float width) => CarPiece.Make("WheelShadow", builder =>
        {
            const float Within = 0.012f;
            var (half, r) = (width / 2 - Within, radius - Within);
            Turn(builder, [new(half, 0f), new(half, r), new(-half, r), new(-half, 0f)], 10);
        });

    /// <summary>Builds the inside of the rim. The face in front of it is a tuning part.</summary>
    public static CarPiece Barrel(float width, float rimRadius) => CarPiece.Make("Rim", builder =>
        {
            const int Segments = 18;
            var half = width / 2 * 0.82f;
            // Neither light nor reflections reach the inside.
            builder.Slot(nameof(Finish.Trim));
            Turn(builder, [new(-half, rimRadius * 0.97f), new(half, rimRadius * 0.93f)], Segments);
            // A dust shield closes the rim behind the brake.
            builder.Disc(new(half, 0, 0), Vector3.UnitY, Vector3.UnitZ, rimRadius, Segments);
            builder.Disc(new(half - 0.002f, 0, 0), Vector3.UnitZ, Vector3.UnitY, rimRadius, Segments);
        });

    /// <summary>Builds the outer flange of the rim. It's a separate mesh, so that it can glow on a flat tire.</summary>
    public static Mesh RimEdge(float width, float rimRadius)
    {
        var builder = new MeshBuilder(CarMaterials.RimPaint);
        var half = width / 2 * 0.82f;
        Turn(builder, [new(-half - 0.007f, rimRadius + 0.004f), new(-half, rimRadius - 0.014f)], 28);
        return builder.Build("RimEdge").Mesh;
    }

    public static Mesh Disc(float radius)
    {
        var builder = new MeshBuilder(WheelSlots.Disc);
        Turn(builder, [new(0.012f, radius), new(-0.012f, radius), new(-0.012f, radius * 0.3f)], 14);
        return builder.Build("BrakeDisc").Mesh;
    }

    /// <summary>Builds the caliper, which grips the disc on its +z side.</summary>
    public static Mesh Caliper(float discRadius)
    {
        var builder = new MeshBuilder(WheelSlots.Caliper);
        Turn(
            builder,
            [
                new(0.03f, discRadius * 0.62f),
                new(0.035f, discRadius * 1.1f),
                new(-0.035f, discRadius * 1.1f),
                new(-0.035f, discRadius * 0.62f),
            ],
            5,
            55f,
            125f
        );
        return builder.Build("BrakeCalliper").Mesh;
    }

    internal static void Turn(MeshBuilder builder, ReadOnlySpan<Vector2> profile, int segments, float from = 0f, float to = 360f)
    {
        // The profiles run from +x to −x with the outside on their right. The lathe expects it on the left.
        Span<Vector2> turned = stackalloc Vector2[profile.Length];
        for (var i = 0; i < profile.Length; i++)
            turned[i] = profile[profile.Length - 1 - i];
        builder.Lathe(turned, segments, 40f, from, to);
    }
}
