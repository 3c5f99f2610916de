using System.Numerics;

namespace ZarnWorld;

/// <summary>Finds the connected parts of a mesh.</summary>
public static class MeshParts
{
    /// <summary>Size of a grid cell, in meters. Vertices in the same cell count as one.</summary>
    const float MergeDistance = 1e-3f;

    /// <summary>Splits a mesh into its connected parts. Returns the mesh itself if there is only one.</summary>
    public static Mesh[] Split(Mesh mesh)
    {
        var firstAtCell = new Dictionary<(int, int, int), int>();
        var groups = new int[mesh.Vertices.Length];
        for (var i = 0; i < groups.Length; i++)
        {
            var at = mesh.Vertices[i] / MergeDistance;
            var key = ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z));
            groups[i] = firstAtCell.TryGetValue(key, out var first) ? first : firstAtCell[key] = i;
        }
        foreach (var submesh in mesh.Submeshes)
            for (var i = 0; i + 2 < submesh.Length; i += 3)
            {
                var root = Root(submesh[i]);
                groups[Root(submesh[i + 1])] = root;
                groups[Root(submesh[i + 2])] = root;
            }
        int[] roots = [.. mesh.Submeshes.SelectMany(static submesh => submesh).Select(Root).Distinct()];
        return roots.Length <= 1 ? [mesh] : [.. roots.Select(Extract)];

        int Root(int corner)
        {
            while (groups[corner] != corner)
                corner = groups[corner] = groups[groups[corner]];
            return corner;
        }

        Mesh Extract(int root, int number)
        {
            var used = Enumerable.Range(0, mesh.Vertices.Length).Where(i => Root(i) == root).ToArray();
            var moved = used.Index().ToDictionary(static pair => pair.Item, static pair => pair.Index);
            var part = new Mesh
            {
                Name = $"{mesh.Name} {number + 1}",
                Vertices = Pick(mesh.Vertices),
                Normals = Pick(mesh.Normals),
                TextureCoordinates = Pick(mesh.TextureCoordinates),
                Colors = Pick(mesh.Colors),
                Submeshes =
                [
                    .. mesh.Submeshes.Select(submesh => submesh.Where(moved.ContainsKey).Select(corner => moved[corner]).ToArray()),
                ],
            };
            part.Changed();
            return part;

            T[] Pick<T>(T[] all) => all.Length == 0 ? all : Array.ConvertAll(used, corner => all[corner]);
        }
    }
}
