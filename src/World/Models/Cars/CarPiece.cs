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

    /// <summary>All of it in one slot: only its shape counts.</summary>
    public CarPiece Merged()
    {
        Mesh.Submeshes =
        [
            [.. Mesh.Submeshes.SelectMany(s => s)],
        ];
        Mesh.Changed();
        return new(Mesh, Slots[..1]);
    }

    /// <summary>With exactly these slots, some of them empty, so that several meshes can wear the same materials.</summary>
    public CarPiece Aligned(string[] slots)
    {
        Mesh.Submeshes = [.. slots.Select(s => Array.IndexOf(Slots, s) is >= 0 and var slot ? Mesh.Submeshes[slot] : [])];
        Mesh.Changed();
        return new(Mesh, slots);
    }
}
