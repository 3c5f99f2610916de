using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The simplified meshes of a car include its own hood and wing. They have no textures, so their texture coordinates are free for another
/// use: to mark the triangles of parts that can be replaced.
/// </summary>
static class LevelMeshes
{
    public static Vector2 MarkOf(CarPart part) => new(1f + (int)part, 0f);

    /// <summary>Returns a copy of the mesh without these parts.</summary>
    public static Mesh Without(Mesh whole, IReadOnlyCollection<CarPart> parts)
    {
        var marks = parts.Select(MarkOf).ToHashSet();
        var mesh = new Mesh
        {
            Name = whole.Name,
            Vertices = whole.Vertices,
            Normals = whole.Normals,
            TextureCoordinates = whole.TextureCoordinates,
            Colors = whole.Colors,
        };
        mesh.Submeshes =
        [
            .. whole.Submeshes.Select(triangles =>
                triangles.Where((_, i) => !marks.Contains(whole.TextureCoordinates[triangles[i - i % 3]])).ToArray()
            ),
        ];
        mesh.Changed();
        return mesh;
    }
}
