using System.Numerics;

namespace ZarnStudios;

/// <summary>Turns the pieces of a broken object into rigid bodies that don't collide with cars or characters.</summary>
public static class Fragmenter
{
    /// <summary>Thickness of a piece, in meters, below which it counts as flat. Its mass is then computed with this thickness.</summary>
    const float MinThickness = 0.01f;

    const float Push = 0.3f;
    const int Ignored = 1 << Layers.Character | 1 << Layers.Vehicles | 1 << Layers.VehicleWheels;

    /// <summary>
    /// Creates a rigid body for a piece. If the piece consists of several unconnected parts, each part can get its own, with the mass of
    /// the whole piece.
    /// </summary>
    /// <param name="sourceObject">The object that breaks, with a mesh and a rigid body.</param>
    /// <param name="fragmentTemplate">Template that each piece is copied from.</param>
    /// <param name="detectFloatingFragments">Whether unconnected parts become separate rigid bodies.</param>
    /// <param name="i">Number of the next rigid body, used in its name.</param>
    public static void CreateFragment(
        Mesh fragmentMeshData,
        SceneObject sourceObject,
        SceneObject fragmentTemplate,
        Transform parent,
        bool detectFloatingFragments,
        ref int i
    )
    {
        if (fragmentMeshData.Submeshes.All(static submesh => submesh.Length == 0))
            return;
        var density = sourceObject.GetComponent<RigidBody>()!.Mass / VolumeOf(sourceObject.GetComponent<MeshRenderer>()!.Mesh!.Bounds);
        foreach (var part in detectFloatingFragments ? MeshParts.Split(fragmentMeshData) : [fragmentMeshData])
        {
            var piece = SceneObject.Instantiate(fragmentTemplate, parent);
            piece.Name = $"Fragment{i++}";
            piece.Transform.LocalPosition = Vector3.Zero;
            piece.Transform.LocalRotation = Quaternion.Identity;
            piece.Transform.LocalScale = sourceObject.Transform.LocalScale;
            part.Name = Guid.NewGuid().ToString();
            piece.GetComponent<MeshRenderer>()!.Mesh = part;
            GiveShell(piece, part);
            piece.SetActive(true);
            var body = piece.GetComponent<RigidBody>()!;
            body.Mass = density * VolumeOf(fragmentMeshData.Bounds);
            body.AddForce(Vector3.Transform(Push * Vector3.UnitZ, piece.Transform.Rotation), ForceMode.Impulse);
        }
    }

    /// <summary>A flat piece has no convex hull, and gets a thin box instead.</summary>
    static void GiveShell(SceneObject piece, Mesh part)
    {
        var shell = piece.GetComponent<MeshCollider>()!;
        shell.ExcludedLayers = Ignored;
        if (!IsFlat(part))
        {
            shell.IsConvex = true;
            shell.Mesh = part;
            return;
        }
        EngineObject.DestroyNow(shell);
        piece.AddComponent<BoxCollider>(b =>
            (b.ExcludedLayers, b.Center, b.Size) = (Ignored, part.Bounds.Center, Vector3.Max(part.Bounds.Size, new(MinThickness)))
        );
    }

    static bool IsFlat(Mesh part)
    {
        var corners = part.Submeshes.First(static submesh => submesh.Length > 0);
        var (a, b, c) = (part.Vertices[corners[0]], part.Vertices[corners[1]], part.Vertices[corners[2]]);
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        return Array.TrueForAll(part.Vertices, corner => MathF.Abs(Vector3.Dot(corner - a, normal)) < MinThickness);
    }

    static float VolumeOf(Bounds box)
    {
        var size = Vector3.Max(box.Size, new(MinThickness));
        return size.X * size.Y * size.Z;
    }
}
