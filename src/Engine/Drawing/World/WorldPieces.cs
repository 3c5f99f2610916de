using System.Numerics;

namespace ZarnEngine;

/// <summary>All meshes with their poses: first the static ones, by region and level of detail, then the others.</summary>
sealed class WorldPieces
{
    /// <summary>Indices of a region's pieces. Each level ends where the next one begins.</summary>
    struct RegionRange
    {
        public Bounds Bounds;
        public int[] Starts;
    }

    Piece[] pieces = [];
    RegionRange[] regions = [];
    int staticCount;

    public int Count { get; private set; }

    /// <summary>Incremented whenever static objects have changed.</summary>
    public int Version { get; private set; }

    public int RegionCount => regions.Length;
    public ref readonly Piece this[int index] => ref pieces[index];
    public int FirstMovable => staticCount;

    public void Gather(StaticPieces staticPieces, IReadOnlyList<Renderer> movable, List<Renderer> others, Transform? followed)
    {
        if (staticPieces.Refresh())
            Copy(staticPieces.Regions);
        Count = staticCount;
        if (pieces.Length < Count + movable.Count)
            Array.Resize(ref pieces, (Count + movable.Count) * 2);
        others.Clear();
        for (var i = 0; i < movable.Count; i++)
            if (movable[i] is not MeshRenderer one)
                others.Add(movable[i]);
            else if (one.Mesh.Alive() is { } mesh)
            {
                pieces[Count] = Piece.Of(one, mesh);
                if (followed is not null && ReferenceEquals(one.DetailOf, followed))
                    pieces[Count].TripleDetailDistances();
                Count++;
            }
    }

    void Copy(IReadOnlyList<StaticRegion> staticRegions)
    {
        regions = new RegionRange[staticRegions.Count];
        staticCount = 0;
        foreach (var region in staticRegions)
        foreach (var level in region.Levels)
            staticCount += level.Length;
        if (pieces.Length < staticCount)
            pieces = new Piece[staticCount * 2];
        var next = 0;
        for (var i = 0; i < regions.Length; i++)
        {
            var levels = staticRegions[i].Levels;
            var starts = new int[levels.Length + 1];
            for (var level = 0; level < levels.Length; level++)
            {
                starts[level] = next;
                levels[level].CopyTo(pieces, next);
                next += levels[level].Length;
            }
            starts[^1] = next;
            regions[i] = new() { Bounds = staticRegions[i].Bounds, Starts = starts };
        }
        Array.Clear(pieces, staticCount, pieces.Length - staticCount); // Otherwise, meshes of scenes that are gone would stay in memory.
        Version++;
    }

    public ref readonly Bounds BoundsOf(int region) => ref regions[region].Bounds;

    /// <summary>Returns the range of the region's pieces at the level of detail for this viewpoint.</summary>
    /// <param name="reach">Multiplier for all viewing distances, set by the drawing quality.</param>
    public (int From, int To) PiecesOf(int region, Vector3 eye, float reach)
    {
        ref readonly var range = ref regions[region];
        var level = StaticRegion.LevelAt(Vector3.Distance(range.Bounds.ClosestPoint(eye), eye) / reach);
        return (range.Starts[level], range.Starts[level + 1]);
    }
}
