using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Merges static objects with the same material, layer, viewing distance, and shadow setting into one piece. Add objects on the game's
/// thread. Merging them is slow, and may run on another thread.
/// </summary>
sealed class PieceMerger
{
    readonly Dictionary<(Material Material, int Layer, bool CastsShadow, float SeenTo), List<MeshMerger.Part>> groups = [];

    public void Add(in StaticMember member, float seenTo)
    {
        var (mesh, materials, pose) = (member.Mesh!, member.Renderer.EffectiveMaterials, member.Renderer.Transform.LocalToWorld);
        for (var part = 0; part < mesh.Submeshes.Length; part++)
        {
            if (materials[Math.Min(part, materials.Length - 1)].Alive() is not { } material)
                continue;
            var key = (material, member.Layer, member.CastsShadow, seenTo);
            if (!groups.TryGetValue(key, out var parts))
                groups[key] = parts = [];
            parts.Add(new(mesh, part, pose));
        }
    }

    public Piece[] Build() =>
        [
            .. groups.Select(static group =>
            {
                var (kind, mesh) = (group.Key, MeshMerger.Merge(group.Value));
                return new Piece
                {
                    Mesh = mesh,
                    Materials = [kind.Material],
                    Pose = Matrix4x4.Identity,
                    Bounds = mesh.Bounds,
                    LayerBit = 1 << kind.Layer,
                    CastsShadow = kind.CastsShadow,
                    SeenToSquared = kind.SeenTo * kind.SeenTo,
                };
            }),
        ];

    /// <summary>Frees the meshes of pieces that are no longer shown, without waiting for the garbage collector.</summary>
    public static void Free(Piece[] built)
    {
        foreach (ref readonly var piece in built.AsSpan())
            piece.Mesh.Release();
    }
}
