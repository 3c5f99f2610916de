using System.Numerics;

namespace ZarnWorld;

/// <summary>How much of the lamps' light arrives at a place in a house. It is worked out once, when the rooms are built, and lies in the
/// colours of their corners.</summary>
/// <param name="lamps">Each with the metres that it reaches.</param>
/// <param name="walls">What light doesn't pass.</param>
sealed class LampLight(IReadOnlyList<(Vector3 Place, float Reach)> lamps, IReadOnlyList<Bounds> walls)
{
    /// <summary>Times the light that is everywhere: where no lamp shines, and under many.</summary>
    const float Dim = 0.42f,
        Brightest = 1.5f;

    /// <summary>How soon many lamps make it as bright as it gets.</summary>
    const float Lamp = 0.8f;

    /// <summary>Lamps are warmer than what the walls throw back.</summary>
    static readonly Vector3 warm = new(1.06f, 1f, 0.88f),
        cool = new(0.92f, 0.98f, 1.1f);

    /// <summary>A mesh in the frame of the house.</summary>
    public void Shine(Mesh mesh)
    {
        var colors = mesh.Colors;
        for (var i = 0; i < colors.Length; i++)
        {
            var share = At(mesh.Vertices[i], mesh.Normals[i]);
            // Colours are squared before they are lit.
            var light = Vector3.SquareRoot(share * Vector3.Lerp(cool, warm, Math.Clamp((share - Dim) / (1f - Dim), 0f, 1f)));
            colors[i] = new(colors[i].R * light.X, colors[i].G * light.Y, colors[i].B * light.Z, colors[i].A);
        }
        mesh.Changed();
    }

    float At(Vector3 place, Vector3 normal)
    {
        var sum = 0f;
        // A little before its surface: a wall mustn't shade itself.
        var from = place + 0.05f * normal;
        foreach (var (lamp, reach) in lamps)
        {
            var way = lamp - from;
            var distance = way.Length();
            if (distance >= reach)
                continue;
            // Light comes back from floor and walls, so that what looks away isn't black.
            var facing = 0.45f + 0.55f * Vector3.Dot(normal, way) / distance;
            if (facing <= 0f || IsBlocked(from, way))
                continue;
            var near = 1f - distance * distance / (reach * reach);
            sum += facing * near * near;
        }
        return Dim + (Brightest - Dim) * (1f - MathF.Exp(-Lamp * sum));
    }

    bool IsBlocked(Vector3 from, Vector3 way)
    {
        foreach (var wall in walls)
            if (Crosses(wall, from, way))
                return true;
        return false;
    }

    static bool Crosses(Bounds box, Vector3 from, Vector3 way)
    {
        var (a, b) = ((box.Min - from) / way, (box.Max - from) / way);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var (enters, leaves) = (MathF.Max(near.X, MathF.Max(near.Y, near.Z)), MathF.Min(far.X, MathF.Min(far.Y, far.Z)));
        return enters < leaves && enters < 1f && leaves > 0f;
    }
}
