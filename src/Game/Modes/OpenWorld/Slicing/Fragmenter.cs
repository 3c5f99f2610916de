using System.Numerics;

namespace ZarnStudios;

/// <summary>Turns the pieces of something broken into bodies that fly about and get in nobody's way.</summary>
public static class Fragmenter
{
    /// <summary>A flat piece counts as so thick, metres: its weight goes by its size.</summary>
    const float LeastThickness = 0.01f;
    const float Push = 0.3f;
    const int Ignored = 1 << Layers.Character | 1 << Layers.Vehicles | 1 << Layers.VehicleWheels;

    /// <summary>Makes one body of a piece, or one of each of its parts that hang together.</summary>
    /// <param name="sourceObject">What breaks; it has a mesh and a body.</param>
    /// <param name="fragmentTemplate">What each piece is a copy of.</param>
    /// <param name="i">Counts the pieces.</param>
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
            (piece.Transform.LocalPosition, piece.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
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

    /// <summary>Something flat has no hull: it gets a thin box.</summary>
    static void GiveShell(SceneObject piece, Mesh part)
    {
        var shell = piece.GetComponent<MeshCollider>()!;
        shell.ExcludedLayers = Ignored;
        if (!IsFlat(part))
        {
            (shell.IsConvex, shell.Mesh) = (true, part);
            return;
        }
        EngineObject.DestroyNow(shell);
        piece.AddComponent<BoxCollider>(b =>
            (b.ExcludedLayers, b.Centre, b.Size) = (Ignored, part.Bounds.Centre, Vector3.Max(part.Bounds.Size, new(LeastThickness)))
        );
    }

    static bool IsFlat(Mesh part)
    {
        var corners = part.Submeshes.First(static submesh => submesh.Length > 0);
        var (a, b, c) = (part.Vertices[corners[0]], part.Vertices[corners[1]], part.Vertices[corners[2]]);
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        return Array.TrueForAll(part.Vertices, corner => MathF.Abs(Vector3.Dot(corner - a, normal)) < LeastThickness);
    }

    static float VolumeOf(Bounds box)
    {
        var size = Vector3.Max(box.Size, new(LeastThickness));
        return size.X * size.Y * size.Z;
    }
}
