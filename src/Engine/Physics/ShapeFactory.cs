using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>Creates the simulation's shapes for colliders.</summary>
static class ShapeFactory
{
    /// <summary>Minimum thickness, in meters. Thinner shapes can't be simulated.</summary>
    const float MinThickness = 0.001f;

    /// <summary>Approximate maximum number of points in a convex hull. Meshes with more points are simplified.</summary>
    const int MaxHullPoints = 64;

    public static Vector3 EnsureThickness(Vector3 size) => Vector3.Max(Vector3.Abs(size), new(MinThickness));

    /// <summary>
    /// Places a shape. <paramref name="center"/> and <paramref name="turn"/> are relative to the collider. <paramref name="position"/> and
    /// <paramref name="rotation"/> are the collider's own pose, relative to its simulated body.
    /// </summary>
    public static SolidShape Place(
        Collider collider,
        RigidBodyShape shape,
        Vector3 center,
        Vector3 position,
        Quaternion rotation,
        Quaternion? turn = null
    ) =>
        new(
            collider,
            shape,
            position + Vector3.Transform(center, rotation),
            JMatrix.CreateFromQuaternion(rotation * (turn ?? Quaternion.Identity))
        );

    public static SolidShape Hull(Collider collider, Mesh mesh, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var points = Array.ConvertAll(mesh.Vertices, v => (JVector)(v * scale));
        try
        {
            if (points.Length > MaxHullPoints)
                points = [.. ShapeHelper.SampleHull(points, subdivisions: 2)];
            return Place(collider, new PointCloudShape(points), Vector3.Zero, position, rotation);
        }
        catch (ArgumentException)
        {
            // A flat mesh has no hull, so use a thin box instead.
            var size = mesh.Bounds.Size * scale;
            return Place(collider, new BoxShape(EnsureThickness(size)), mesh.Bounds.Center * scale, position, rotation);
        }
    }

    public static TriangleMesh Triangles(Mesh mesh, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var corners = Array.ConvertAll(mesh.Vertices, v => (JVector)(position + Vector3.Transform(v * scale, rotation)));
        // A mirroring scale turns the triangles inside out, so swap two of their corners.
        var (second, third) = scale.X * scale.Y * scale.Z < 0f ? (2, 1) : (1, 2);
        var indices = new List<int>();
        foreach (var submesh in mesh.Submeshes)
            for (var i = 0; i + 2 < submesh.Length; i += 3)
                indices.AddRange([submesh[i], submesh[i + second], submesh[i + third]]);

        return new(corners, indices.ToArray(), ignoreDegenerated: true);
    }

    public static void AddTriangles(List<RigidBodyShape> into, Collider collider, TriangleMesh triangles)
    {
        into.EnsureCapacity(triangles.Indices.Length);
        for (var i = 0; i < triangles.Indices.Length; i++)
            into.Add(new SolidTriangle(collider, triangles, i));
    }
}
