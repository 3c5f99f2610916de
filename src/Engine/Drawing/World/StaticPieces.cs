namespace ZarnEngine;

/// <summary>
/// Merges small static meshes with neighbors of the same material. One draw call covers many of them, and those out of sight cost nothing.
/// </summary>
sealed class StaticPieces
{
    /// <summary>Approximate number of merged vertices that are uploaded per frame.</summary>
    const int MaxNewVertices = 20_000;

    readonly List<MeshRenderer> joining = [];
    readonly Dictionary<(int, int), StaticRegion> regionsByPosition = [];
    readonly List<StaticRegion> regions = [];
    int next;

    public IReadOnlyList<StaticRegion> Regions => regions;

    /// <summary>Adds a renderer. Its position is read in the next frame, so it may still be set.</summary>
    public void Add(MeshRenderer renderer) => joining.Add(renderer);

    public void Remove(MeshRenderer renderer)
    {
        if (renderer.StaticBlock is { } block)
            regionsByPosition[StaticRegion.RegionOf(block)].Remove(renderer, block);
        else
            joining.Remove(renderer);
    }

    /// <summary>Updates the merged meshes. Returns false if nothing has changed.</summary>
    public bool Refresh()
    {
        foreach (var renderer in joining)
        {
            var block = StaticRegion.BlockOf(renderer);
            var position = StaticRegion.RegionOf(block);
            if (!regionsByPosition.TryGetValue(position, out var region))
                regions.Add(regionsByPosition[position] = region = new());
            region.Add(renderer, block);
        }
        joining.Clear();
        // Static objects seldom change, so checking one region per frame is enough.
        if (regions.Count > 0)
            regions[next = (next + 1) % regions.Count].LookForChanges();
        var isStepped = Game.Current.Options.IsStepped;
        var (hasChanged, vertices) = (false, MaxNewVertices);
        foreach (var region in regions)
            hasChanged |= region.Refresh(atOnce: isStepped);
        foreach (var region in regions)
            hasChanged |= region.FinishBlocks(ref vertices);
        // One region per frame is enough, unless frames have to be reproducible.
        foreach (var region in regions)
        {
            if (!region.MakeFarLevels(atOnce: isStepped))
                continue;
            hasChanged = true;
            if (!isStepped)
                break;
        }
        if (hasChanged)
            DropEmpty();
        return hasChanged;
    }

    /// <summary>Removes regions left by scenes that are gone.</summary>
    void DropEmpty()
    {
        if (regions.RemoveAll(static r => r.IsEmpty) == 0)
            return;
        foreach (var (position, region) in regionsByPosition)
            if (region.IsEmpty)
                regionsByPosition.Remove(position);
    }
}
