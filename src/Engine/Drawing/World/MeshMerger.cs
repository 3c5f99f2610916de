using System.Numerics;

namespace ZarnEngine;

/// <summary>Puts parts of meshes, each in its place, together into one mesh with one material.</summary>
sealed class MeshMerger
{
    readonly List<Vector3> vertices = [], normals = [];
    readonly List<Vector2> texturePoints = [];
    readonly List<Color> colors = [];
    readonly List<int> indices = [];
    /// <summary>Where the corners of the mesh at hand went.</summary>
    [ThreadStatic] static int[]? lastPlaces;

    public void Add(Mesh mesh, int submesh, Matrix4x4 pose)
    {
        // A mirrored place turns the triangles inside out.
        var isMirrored = pose.GetDeterminant() < 0f;
        var turned = Matrix4x4.Invert(pose, out var inverse) ? Matrix4x4.Transpose(inverse) : pose;
        var places = lastPlaces is { } last && last.Length >= mesh.Vertices.Length ? last : lastPlaces = new int[mesh.Vertices.Length * 2];
        places.AsSpan(0, mesh.Vertices.Length).Fill(-1);
        var source = mesh.Submeshes[submesh];
        for (var i = 0; i + 2 < source.Length; i += 3)
        {
            indices.Add(Place(source[i]));
            indices.Add(Place(source[isMirrored ? i + 2 : i + 1]));
            indices.Add(Place(source[isMirrored ? i + 1 : i + 2]));
        }

        int Place(int index)
        {
            if (places[index] >= 0) return places[index];
            vertices.Add(Vector3.Transform(mesh.Vertices[index], pose));
            normals.Add(index < mesh.Normals.Length ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[index], turned))
                : Vector3.UnitY);
            texturePoints.Add(index < mesh.TexturePoints.Length ? mesh.TexturePoints[index] : default);
            colors.Add(index < mesh.Colors.Length ? mesh.Colors[index] : Color.White);
            return places[index] = vertices.Count - 1;
        }
    }

    public Mesh Build()
    {
        var mesh = new Mesh { Vertices = [.. vertices], Normals = [.. normals], TexturePoints = [.. texturePoints], Colors = [.. colors],
            Submeshes = [[.. indices]] };
        mesh.Changed();
        return mesh;
    }
}
