using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Merges submeshes, each with its own pose, into one mesh with a single material. It counts the vertices before copying them, because
/// growing lists would triple the garbage while the player drives through the city.
/// </summary>
sealed class MeshMerger
{
    public readonly record struct Part(Mesh Mesh, int Submesh, Matrix4x4 Pose);

    /// <summary>Index in the merged mesh for each vertex of the current mesh, or −1. The buffer is reused.</summary>
    [ThreadStatic]
    static int[]? indexBuffer;

    readonly Mesh merged;
    int vertexCount;
    int indexCount;

    MeshMerger(int vertices, int indices, bool hasPassable) =>
        merged = new()
        {
            Vertices = new Vector3[vertices],
            Normals = new Vector3[vertices],
            TextureCoordinates = new Vector2[vertices],
            Colors = new Color[vertices],
            Passable = hasPassable ? new bool[vertices] : null,
            Submeshes = [new int[indices]],
        };

    public static Mesh Merge(List<Part> parts)
    {
        var merger = new MeshMerger(
            parts.Sum(CountVertices),
            parts.Sum(static part => part.Mesh.Submeshes[part.Submesh].Length),
            parts.Exists(static part => part.Mesh.PassableAreas.Length > 0)
        );
        foreach (var (mesh, submesh, pose) in parts)
            merger.Add(mesh, submesh, pose);
        merger.merged.PassableAreas =
        [
            .. parts.SelectMany(static part => part.Mesh.PassableAreas.Select(area => area.Transformed(part.Pose))),
        ];
        merger.merged.Changed();
        return merger.merged;
    }

    static int CountVertices(Part part)
    {
        var (mergedIndices, count) = (ClearedIndices(part.Mesh), 0);
        foreach (var index in part.Mesh.Submeshes[part.Submesh])
            if (mergedIndices[index] < 0)
                mergedIndices[index] = count++;
        return count;
    }

    static int[] ClearedIndices(Mesh mesh)
    {
        var mergedIndices =
            indexBuffer is { } last && last.Length >= mesh.Vertices.Length ? last : indexBuffer = new int[mesh.Vertices.Length * 2];
        mergedIndices.AsSpan(0, mesh.Vertices.Length).Fill(-1);
        return mergedIndices;
    }

    void Add(Mesh mesh, int submesh, Matrix4x4 pose)
    {
        // A mirroring pose turns the triangles inside out.
        var isMirrored = pose.GetDeterminant() < 0f;
        var turned = Matrix4x4.Invert(pose, out var inverse) ? Matrix4x4.Transpose(inverse) : pose;
        var (mergedIndices, source, indices) = (ClearedIndices(mesh), mesh.Submeshes[submesh], merged.Submeshes[0]);
        for (var i = 0; i + 2 < source.Length; i += 3)
        {
            indices[indexCount++] = CopyVertex(source[i]);
            indices[indexCount++] = CopyVertex(source[isMirrored ? i + 2 : i + 1]);
            indices[indexCount++] = CopyVertex(source[isMirrored ? i + 1 : i + 2]);
        }

        int CopyVertex(int index)
        {
            if (mergedIndices[index] >= 0)
                return mergedIndices[index];
            merged.Vertices[vertexCount] = Vector3.Transform(mesh.Vertices[index], pose);
            merged.Normals[vertexCount] =
                index < mesh.Normals.Length ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[index], turned)) : Vector3.UnitY;
            merged.TextureCoordinates[vertexCount] = index < mesh.TextureCoordinates.Length ? mesh.TextureCoordinates[index] : default;
            merged.Colors[vertexCount] = index < mesh.Colors.Length ? mesh.Colors[index] : Color.White;
            if (merged.Passable is { } passable)
                passable[vertexCount] = mesh.IsPassable(index);
            return mergedIndices[index] = vertexCount++;
        }
    }
}
