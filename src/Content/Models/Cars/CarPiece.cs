using ZarnEngine;

namespace ZarnContent;

/// <summary>A mesh with the names of its material slots.</summary>
public sealed record CarPiece(Mesh Mesh, string[] Slots)
{
    public static CarPiece Make(string name, Action<MeshBuilder> build)
    {
        var builder = new MeshBuilder(nameof(Finish.Paint));
        build(builder);
        var (mesh, slots) = builder.Build(name);
        return DarkParts.Merge(new(mesh, slots));
    }
}
