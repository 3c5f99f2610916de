using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The levels' meshes hold the car's own bonnet and wing, too. Nothing on them has a picture, so their texture points tell
/// which triangles belong to a part that another one may cover.
/// </summary>
static class LevelMeshes
{
    public static Vector2 MarkOf(CarPart part) => new(1f + (int)part, 0f);

    /// <summary>The same mesh without those parts.</summary>
    public static Mesh Without(Mesh whole, IReadOnlyCollection<CarPart> parts)
    {
        var marks = parts.Select(MarkOf).ToHashSet();
        var mesh = new Mesh
        {
            Name = whole.Name,
            Vertices = whole.Vertices,
            Normals = whole.Normals,
            TexturePoints = whole.TexturePoints,
            Colors = whole.Colors,
        };
        mesh.Submeshes =
        [
            .. whole.Submeshes.Select(triangles =>
                triangles.Where((_, i) => !marks.Contains(whole.TexturePoints[triangles[i - i % 3]])).ToArray()
            ),
        ];
        mesh.Changed();
        return mesh;
    }
}
