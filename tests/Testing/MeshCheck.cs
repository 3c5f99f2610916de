using System.Numerics;

namespace ZarnTesting;

/// <summary>
/// Draws an object from any direction to find holes. The graphics card doesn't draw back faces, so the player sees a hole wherever a back
/// face is the nearest surface.
/// </summary>
public static class MeshCheck
{
    /// <summary>Describes the first fault of a mesh, or returns null.</summary>
    public static string? FindFault(Mesh mesh)
    {
        for (var i = 0; i < mesh.Normals.Length; i++)
            if (!(MathF.Abs(mesh.Normals[i].Length() - 1f) < 0.01f))
                return $"{mesh.Name}: the normal at {mesh.Vertices[i]} is {mesh.Normals[i]}.";
        foreach (var indices in mesh.Submeshes)
            for (var i = 0; i < indices.Length; i += 3)
            {
                var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
                var normal = Vector3.Cross(mesh.Vertices[b] - mesh.Vertices[a], mesh.Vertices[c] - mesh.Vertices[a]);
                if (!(normal.Length() > 1e-7f))
                    return $"{mesh.Name}: a triangle at {mesh.Vertices[a]} has no area.";
                if (Vector3.Dot(Vector3.Normalize(normal), mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c]) < 0f)
                    return $"{mesh.Name}: a triangle at {mesh.Vertices[a]} is turned inside out.";
            }
        return null;
    }

    /// <summary>Returns the share of the object's picture that shows back faces.</summary>
    public static float BackFaceShare(IReadOnlyList<MeshRenderer> renderers, Vector3 from, int size = 300)
    {
        var ahead = -Vector3.Normalize(from);
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(ahead.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, ahead));
        var up = Vector3.Cross(ahead, right);
        var bounds = renderers[0].Bounds;
        foreach (var renderer in renderers)
            bounds.Encapsulate(renderer.Bounds);
        var scale = size / bounds.Size.Length();
        var depths = new float[size * size];
        var isBack = new bool[size * size];
        Array.Fill(depths, float.MaxValue);
        foreach (var renderer in renderers)
        {
            var (mesh, pose) = (renderer.Mesh!, renderer.Transform.LocalToWorld);
            foreach (var indices in mesh.Submeshes)
                for (var i = 0; i < indices.Length; i += 3)
                    Draw(Flat(mesh.Vertices[indices[i]]), Flat(mesh.Vertices[indices[i + 1]]), Flat(mesh.Vertices[indices[i + 2]]));

            Vector3 Flat(Vector3 vertex)
            {
                var p = Vector3.Transform(vertex, pose) - bounds.Center;
                return new(Vector3.Dot(p, right) * scale + size / 2f, Vector3.Dot(p, up) * scale + size / 2f, Vector3.Dot(p, ahead));
            }
        }
        var (seen, holes) = (0, 0);
        for (var i = 0; i < depths.Length; i++)
        {
            if (depths[i] == float.MaxValue)
                continue;
            seen++;
            if (isBack[i])
                holes++;
        }
        return (float)holes / seen;

        void Draw(Vector3 a, Vector3 b, Vector3 c)
        {
            var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (MathF.Abs(area) < 1e-6f)
                return;
            var (left, top) = (
                (int)MathF.Max(MathF.Min(a.X, MathF.Min(b.X, c.X)), 0f),
                (int)MathF.Max(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0f)
            );
            for (var y = top; y < MathF.Min(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1f, size); y++)
            for (var x = left; x < MathF.Min(MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1f, size); x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                var u = ((b.X - px) * (c.Y - py) - (b.Y - py) * (c.X - px)) / area;
                var v = ((c.X - px) * (a.Y - py) - (c.Y - py) * (a.X - px)) / area;
                if (u < 0f || v < 0f || u + v > 1f)
                    continue;
                var depth = a.Z * u + b.Z * v + c.Z * (1f - u - v);
                if (depth >= depths[y * size + x])
                    continue;
                depths[y * size + x] = depth;
                // A triangle that is seen from its front runs clockwise in this plane.
                isBack[y * size + x] = area > 0f;
            }
        }
    }
}
