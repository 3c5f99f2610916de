using System.Numerics;

namespace ZarnEngine;

/// <summary>Puts things that never move together: one piece for all that share a material and are seen alike.</summary>
sealed class PieceMerger
{
    readonly Dictionary<(Material Material, int Layer, bool CastsShadow, float SeenTo), MeshMerger> mergers = [];

    public void Add(in StaticMember member, float seenTo)
    {
        var (mesh, materials, pose) = (member.Mesh!, member.Renderer.WornMaterials, member.Renderer.Transform.LocalToWorld);
        for (var part = 0; part < mesh.Submeshes.Length; part++)
        {
            if (materials[Math.Min(part, materials.Length - 1)] is not { IsDestroyed: false } material) continue;
            var key = (material, member.Layer, member.CastsShadow, seenTo);
            if (!mergers.TryGetValue(key, out var merger)) mergers[key] = merger = new();
            merger.Add(mesh, part, pose);
        }
    }

    public Piece[] Build() => [.. mergers.Select(static m =>
    {
        var (kind, mesh) = (m.Key, m.Value.Build());
        return new Piece { Mesh = mesh, Materials = [kind.Material], Pose = Matrix4x4.Identity, Bounds = mesh.Bounds,
            LayerBit = 1 << kind.Layer, CastsShadow = kind.CastsShadow, SeenToSquared = kind.SeenTo * kind.SeenTo };
    })];
}
