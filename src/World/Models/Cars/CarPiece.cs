namespace ZarnWorld;

/// <summary>A mesh with the names of its material slots.</summary>
public sealed record CarPiece(Mesh Mesh, string[] Slots)
{
    public static CarPiece Make(string name, Action<MeshBuilder> build, bool isFar = false)
    {
        var builder = new MeshBuilder(nameof(Finish.Paint));
        build(builder);
        var (mesh, slots) = builder.Build(name);
        return DarkParts.Merge(new(mesh, slots), isFar);
    }

    /// <summary>Merges all slots into one, for uses where only the shape matters.</summary>
    public CarPiece Merged()
    {
        Mesh.Submeshes =
        [
            [.. Mesh.Submeshes.SelectMany(s => s)],
        ];
        Mesh.Changed();
        return new(Mesh, Slots[..1]);
    }

    /// <summary>
    /// Arranges the mesh in exactly these slots, some of which may be empty, so that several meshes can share the same materials.
    /// </summary>
    public CarPiece Aligned(string[] slots)
    {
        Mesh.Submeshes = [.. slots.Select(s => Array.IndexOf(Slots, s) is >= 0 and var slot ? Mesh.Submeshes[slot] : [])];
        Mesh.Changed();
        return new(Mesh, slots);
    }
}
