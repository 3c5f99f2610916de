using ZarnEngine;

namespace ZarnContent;

/// <summary>
/// What nobody paints and nothing mirrors in shares one material, with its colours in the vertices: a car has a dozen
/// such parts, and each material of a mesh is a draw of its own.
/// </summary>
static class DarkParts
{
    /// <summary>The slot that they all go to.</summary>
    public const string Slot = nameof(Finish.Trim);

    static readonly Dictionary<string, Color> Colors = new()
    {
        [Slot] = new(0.055f, 0.058f, 0.062f),
        [nameof(Finish.Gap)] = new(0.015f, 0.015f, 0.017f),
        [nameof(Finish.Grille)] = new(0.03f, 0.031f, 0.034f),
        [nameof(Finish.Underbody)] = new(0.012f, 0.012f, 0.013f),
        [nameof(Finish.Interior)] = new(0.21f, 0.21f, 0.22f),
    };

    public static CarPiece Merge(CarPiece piece)
    {
        var (mesh, slots) = piece;
        if (!slots.Any(Colors.ContainsKey)) return piece;
        List<System.Numerics.Vector3> vertices = [.. mesh.Vertices], normals = [.. mesh.Normals];
        List<System.Numerics.Vector2> texturePoints = [.. mesh.TexturePoints];
        List<Color> colors = mesh.Colors.Length > 0 ? [.. mesh.Colors] : [.. Enumerable.Repeat(Color.White, vertices.Count)];
        List<int> dark = [];
        for (var i = 0; i < slots.Length; i++)
        {
            if (!Colors.TryGetValue(slots[i], out var color)) continue;
            // Vertices of their own: a neighbour of another material may share the old ones.
            var places = new Dictionary<int, int>();
            foreach (var index in mesh.Submeshes[i])
            {
                if (!places.TryGetValue(index, out var place))
                {
                    places[index] = place = vertices.Count;
                    vertices.Add(vertices[index]);
                    normals.Add(normals[index]);
                    texturePoints.Add(texturePoints[index]);
                    colors.Add(new(colors[index].R * color.R, colors[index].G * color.G, colors[index].B * color.B));
                }
                dark.Add(place);
            }
        }
        var kept = Enumerable.Range(0, slots.Length).Where(i => !Colors.ContainsKey(slots[i])).ToArray();
        var merged = new Mesh
        {
            Name = mesh.Name,
            Vertices = [.. vertices],
            Normals = [.. normals],
            TexturePoints = [.. texturePoints],
            Colors = [.. colors],
            Submeshes = [.. kept.Select(i => mesh.Submeshes[i]), [.. dark]],
        };
        merged.Changed();
        return new(merged, [.. kept.Select(i => slots[i]), Slot]);
    }
}
