using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Finds the parts of a mesh that a camera can get into, because they are outside all colliders: leaves, flags, and awnings. They fade out
/// right in front of the camera. Whatever has a collider stays solid.
/// </summary>
static class PassableParts
{
    /// <summary>Distance, in meters, that ledges and shop windows stick out of a wall's collider.</summary>
    const float Ledge = 0.3f;

    /// <summary>Distance, in meters, that a wall rises above its collider.</summary>
    const float Coping = 0.15f;

    /// <summary>Height of a collider, in meters, above which no camera looks over it. Whatever stands on it is solid, too.</summary>
    const float Tall = 2.8f;

    /// <summary>Returns the values for <see cref="Mesh.Passable"/>. A triangle is passable if any of its corners is outside.</summary>
    /// <param name="solids">The colliders, in the mesh's local space. The ground is at height 0.</param>
    public static bool[] Of(Mesh mesh, ReadOnlySpan<Bounds> solids)
    {
        var isOutside = new bool[mesh.Vertices.Length];
        for (var i = 0; i < isOutside.Length; i++)
            isOutside[i] = IsOutside(solids, mesh.Vertices[i]);
        if (!isOutside.Contains(true))
            return [];
        var isPassable = new bool[isOutside.Length];
        foreach (var corners in mesh.Submeshes)
            for (var i = 0; i + 2 < corners.Length; i += 3)
                if (isOutside[corners[i]] || isOutside[corners[i + 1]] || isOutside[corners[i + 2]])
                    isPassable[corners[i]] = isPassable[corners[i + 1]] = isPassable[corners[i + 2]] = true;
        return isPassable;
    }

    static bool IsOutside(ReadOnlySpan<Bounds> solids, Vector3 point)
    {
        // Foundations reach into the ground.
        point.Y = MathF.Max(point.Y, 0f);
        foreach (ref readonly var solid in solids)
        {
            var (min, max) = (solid.Min - new Vector3(Ledge), solid.Max + new Vector3(Ledge, Coping, Ledge));
            if (
                point.X > min.X
                && point.X < max.X
                && point.Z > min.Z
                && point.Z < max.Z
                && point.Y > min.Y
                && (point.Y < max.Y || solid.Max.Y > Tall)
            )
                return false;
        }
        return true;
    }
}
