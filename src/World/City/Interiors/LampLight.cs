using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Light that the lamps of a building cast on its rooms. It is computed once, when the rooms are built, and stored in their vertex colors.
/// </summary>
/// <param name="lamps">Position and range, in meters.</param>
/// <param name="walls">Boxes that block the light.</param>
sealed class LampLight(IReadOnlyList<(Vector3 Place, float Reach)> lamps, IReadOnlyList<Bounds> walls)
{
    /// <summary>Multiplier for the ambient light where no lamp shines.</summary>
    const float MinLight = 0.42f;

    /// <summary>Upper limit of the multiplier for the ambient light, however many lamps shine.</summary>
    const float MaxLight = 1.5f;

    /// <summary>How quickly additional light approaches <see cref="MaxLight"/>.</summary>
    const float Saturation = 0.8f;

    /// <summary>Tint where the lamps shine.</summary>
    static readonly Vector3 warm = new(1.06f, 1f, 0.88f);

    /// <summary>Tint of the indirect light elsewhere.</summary>
    static readonly Vector3 cool = new(0.92f, 0.98f, 1.1f);

    /// <summary>Applies the light to the vertex colors of a mesh in the building's local space.</summary>
    public void ApplyTo(Mesh mesh)
    {
        var colors = mesh.Colors;
        for (var i = 0; i < colors.Length; i++)
        {
            var share = At(mesh.Vertices[i], mesh.Normals[i]);
            // The shader squares colors before it lights them, so take the square root here.
            var light = Vector3.SquareRoot(share * Vector3.Lerp(cool, warm, Math.Clamp((share - MinLight) / (1f - MinLight), 0f, 1f)));
            colors[i] = new(colors[i].R * light.X, colors[i].G * light.Y, colors[i].B * light.Z, colors[i].A);
        }
        mesh.Changed();
    }

    float At(Vector3 position, Vector3 normal)
    {
        var sum = 0f;
        // Start slightly in front of the surface, so that a wall doesn't shade itself.
        var from = position + 0.05f * normal;
        foreach (var (lamp, reach) in lamps)
        {
            var toLamp = lamp - from;
            var distance = toLamp.Length();
            if (distance >= reach)
                continue;
            // Floor and walls reflect light, so even surfaces that are turned away from a lamp get some of it.
            var facing = 0.45f + 0.55f * Vector3.Dot(normal, toLamp) / distance;
            if (facing <= 0f || IsBlocked(from, toLamp))
                continue;
            var near = 1f - distance * distance / (reach * reach);
            sum += facing * near * near;
        }
        return MinLight + (MaxLight - MinLight) * (1f - MathF.Exp(-Saturation * sum));
    }

    bool IsBlocked(Vector3 from, Vector3 toLamp)
    {
        foreach (var wall in walls)
            if (Crosses(wall, from, toLamp))
                return true;
        return false;
    }

    static bool Crosses(Bounds box, Vector3 from, Vector3 toLamp)
    {
        var (a, b) = ((box.Min - from) / toLamp, (box.Max - from) / toLamp);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var (enters, leaves) = (MathF.Max(near.X, MathF.Max(near.Y, near.Z)), MathF.Min(far.X, MathF.Min(far.Y, far.Z)));
        return enters < leaves && enters < 1f && leaves > 0f;
    }
}
