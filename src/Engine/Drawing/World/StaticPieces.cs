namespace ZarnEngine;

/// <summary>
/// Merges small meshes that never move with their neighbours of the same material: one call draws many of them, and
/// those out of sight cost nothing.
/// </summary>
sealed class StaticPieces
{
    /// <summary>The graphics card gets about so many corners of freshly merged blocks for a picture.</summary>
    const int MostNewVertices = 20_000;

    readonly List<MeshRenderer> joining = [];
    readonly Dictionary<(int, int), StaticRegion> places = [];
    readonly List<StaticRegion> regions = [];
    int next;

    public IReadOnlyList<StaticRegion> Regions => regions;

    /// <summary>Its place is read at the next picture, so it may still be set.</summary>
    public void Add(MeshRenderer renderer) => joining.Add(renderer);

    public void Remove(MeshRenderer renderer)
    {
        if (renderer.StaticBlock is { } block)
            places[StaticRegion.PlaceOf(block)].Remove(renderer, block);
        else
            joining.Remove(renderer);
    }

    /// <summary>Merges anew what has changed since the last picture. False while nothing has.</summary>
    public bool Refresh()
    {
        foreach (var renderer in joining)
        {
            var block = StaticRegion.BlockOf(renderer);
            var place = StaticRegion.PlaceOf(block);
            if (!places.TryGetValue(place, out var region))
                regions.Add(places[place] = region = new());
            region.Add(renderer, block);
        }
        joining.Clear();
        // Things that never move seldom change: it's enough to look at one region a picture.
        if (regions.Count > 0)
            regions[next = (next + 1) % regions.Count].LookForChanges();
        var isStepped = Game.Current.Options.IsStepped;
        var (hasChanged, vertices) = (false, MostNewVertices);
        foreach (var region in regions)
            hasChanged |= region.Refresh(atOnce: isStepped);
        foreach (var region in regions)
            hasChanged |= region.FinishBlocks(ref vertices);
        // One a picture is enough, unless each picture is to be the same whatever the time.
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

    /// <summary>Left by scenes that are gone.</summary>
    void DropEmpty()
    {
        if (regions.RemoveAll(static r => r.IsEmpty) == 0)
            return;
        foreach (var (place, region) in places)
            if (region.IsEmpty)
                places.Remove(place);
    }
}
