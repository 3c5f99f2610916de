using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Merges small meshes that never move with their neighbours of the same material: one call draws a whole block of
/// the world, and a block out of sight costs nothing.
/// </summary>
sealed class StaticPieces
{
    /// <summary>Side of a block, metres.</summary>
    const float BlockSize = 64f;
    /// <summary>Larger meshes gain nothing from being merged.</summary>
    const int MaxMergedVertices = 3000;

    /// <summary>A renderer as it was when it was merged.</summary>
    struct Member
    {
        public MeshRenderer Renderer;
        public Mesh? Mesh;
        public int Version, Layer, MaterialCount;
        public Material? FirstMaterial, LastMaterial;
        public bool CastsShadow;

        public static Member Of(MeshRenderer renderer)
        {
            var (mesh, materials) = (renderer.Mesh, renderer.SharedMaterials);
            return new()
            {
                Renderer = renderer, Mesh = mesh, Version = mesh is null || mesh.IsDestroyed ? -1 : mesh.Version, Layer = renderer.SceneObject.Layer,
                MaterialCount = materials.Length, FirstMaterial = materials.Length > 0 ? materials[0] : null, LastMaterial = materials.Length > 0 ? materials[^1] : null,
                CastsShadow = renderer.CastsShadow,
            };
        }

        public readonly bool IsSameAs(in Member other) =>
            ReferenceEquals(Mesh, other.Mesh) && Version == other.Version && Layer == other.Layer && MaterialCount == other.MaterialCount
            && ReferenceEquals(FirstMaterial, other.FirstMaterial) && ReferenceEquals(LastMaterial, other.LastMaterial) && CastsShadow == other.CastsShadow;
    }

    readonly List<MeshRenderer> joining = [];
    readonly Dictionary<(int, int), List<Member>> blocks = [];
    readonly Dictionary<(int, int), Piece[]> merged = [];
    readonly HashSet<(int, int)> changed = [];
    Piece[] pieces = [];

    public ReadOnlySpan<Piece> Pieces => pieces;

    /// <summary>Its place is read at the next picture, so it may still be set.</summary>
    public void Add(MeshRenderer renderer) => joining.Add(renderer);

    public void Remove(MeshRenderer renderer)
    {
        if (renderer.StaticBlock is not { } block) { joining.Remove(renderer); return; }
        var members = blocks[block];
        members.RemoveAt(members.FindIndex(m => ReferenceEquals(m.Renderer, renderer)));
        renderer.StaticBlock = null;
        changed.Add(block);
    }

    /// <summary>Merges anew what has changed since the last picture.</summary>
    public void Refresh()
    {
        foreach (var renderer in joining) Join(renderer);
        joining.Clear();
        foreach (var (block, members) in blocks)
            for (var i = 0; i < members.Count; i++)
            {
                var now = Member.Of(members[i].Renderer);
                if (now.IsSameAs(members[i])) continue;
                members[i] = now;
                changed.Add(block);
            }
        if (changed.Count == 0) return;
        foreach (var block in changed)
        {
            merged[block] = Merge(blocks[block]);
            if (blocks[block].Count == 0) { blocks.Remove(block); merged.Remove(block); }
        }
        changed.Clear();
        pieces = [.. merged.Values.SelectMany(p => p)];
    }

    void Join(MeshRenderer renderer)
    {
        var centre = renderer.Bounds.Centre;
        var block = ((int)MathF.Floor(centre.X / BlockSize), (int)MathF.Floor(centre.Z / BlockSize));
        renderer.StaticBlock = block;
        if (!blocks.TryGetValue(block, out var members)) blocks[block] = members = [];
        members.Add(Member.Of(renderer));
        changed.Add(block);
    }

    /// <summary>Where a thing fills only a few pixels, it isn't drawn. Neighbours of like size vanish together.</summary>
    static float SeenTo(in Bounds box) => MathF.Max(box.Size.X, MathF.Max(box.Size.Y, box.Size.Z)) switch
    {
        < 0.8f => 100f,
        < 1.6f => 180f,
        < 3.2f => 340f,
        _ => float.PositiveInfinity,
    };

    static Piece[] Merge(List<Member> members)
    {
        var made = new List<Piece>();
        var mergers = new Dictionary<(Material, int, bool, float), MeshMerger>();
        foreach (var member in members)
        {
            if (!member.Mesh || member.MaterialCount == 0) continue;
            var renderer = member.Renderer;
            var (mesh, materials, pose) = (member.Mesh, renderer.SharedMaterials, renderer.Transform.LocalToWorld);
            if (mesh.Vertices.Length > MaxMergedVertices || renderer.DetailOf || renderer.OnlyCastsShadow || renderer.DressedAs) { made.Add(Piece.Of(renderer, mesh)); continue; }
            var seenTo = SeenTo(renderer.Bounds);
            for (var part = 0; part < mesh.Submeshes.Length; part++)
            {
                if (materials[Math.Min(part, materials.Length - 1)] is not { IsDestroyed: false } material) continue;
                var key = (material, member.Layer, member.CastsShadow, seenTo);
                if (!mergers.TryGetValue(key, out var merger)) mergers[key] = merger = new();
                merger.Add(mesh, part, pose);
            }
        }
        foreach (var ((material, layer, castsShadow, seenTo), merger) in mergers)
        {
            var mesh = merger.Build();
            made.Add(new() { Mesh = mesh, Materials = [material], Pose = Matrix4x4.Identity, Bounds = mesh.Bounds, LayerBit = 1 << layer, CastsShadow = castsShadow, SeenToSquared = seenTo * seenTo });
        }
        return [.. made];
    }
}
