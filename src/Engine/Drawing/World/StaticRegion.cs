namespace ZarnEngine;

/// <summary>
/// A square of the world with its static objects. Nearby, it is drawn in blocks, so that those out of sight cost nothing. From afar, it is
/// drawn as a whole, with the simplest version of each object.
/// </summary>
sealed class StaticRegion
{
    /// <summary>Side length of a block, in meters.</summary>
    const float BlockSize = 64f;

    const int BlocksPerSide = 4;

    /// <summary>
    /// Frames without a change before the far levels are built. Otherwise, a region that is still loading would rebuild them after each new
    /// object.
    /// </summary>
    const int QuietFrames = 12;

    /// <summary>Distance at which each far level begins, in meters.</summary>
    static readonly float[] FarLevels = [200f, 500f];

    readonly Dictionary<(int, int), StaticBlock> blocks = [];
    readonly HashSet<StaticBlock> changed = [];
    readonly List<StaticBlock> unfinished = [];

    /// <summary>Frames since the last change; null once building the far levels has begun.</summary>
    int? quiet;

    /// <summary>Far levels that have been built but aren't shown yet.</summary>
    Piece[][]? made;

    /// <summary>The far levels being shown.</summary>
    Piece[][]? far;

    int changes;

    /// <summary>The blocks' pieces, followed by those of each far level.</summary>
    public Piece[][] Levels { get; } = new Piece[FarLevels.Length + 1][];

    public Bounds Bounds { get; private set; }
    public bool IsEmpty => blocks.Count == 0;

    public static (int X, int Z) BlockOf(MeshRenderer renderer)
    {
        var center = renderer.Bounds.Center;
        return ((int)MathF.Floor(center.X / BlockSize), (int)MathF.Floor(center.Z / BlockSize));
    }

    public static (int, int) RegionOf((int X, int Z) block) =>
        ((int)MathF.Floor((float)block.X / BlocksPerSide), (int)MathF.Floor((float)block.Z / BlocksPerSide));

    public static int LevelAt(float distance)
    {
        var level = 0;
        while (level < FarLevels.Length && distance >= FarLevels[level])
            level++;
        return level;
    }

    public void Add(MeshRenderer renderer, (int, int) position)
    {
        renderer.StaticBlock = position;
        if (!blocks.TryGetValue(position, out var block))
            blocks[position] = block = new();
        block.Add(StaticMember.Of(renderer));
        changed.Add(block);
    }

    public void Remove(MeshRenderer renderer, (int, int) position)
    {
        blocks[position].Remove(renderer);
        renderer.StaticBlock = null;
        changed.Add(blocks[position]);
    }

    /// <summary>Detects members that have changed, for example their mesh or material.</summary>
    public void LookForChanges()
    {
        foreach (var block in blocks.Values)
            if (block.LookForChanges())
                changed.Add(block);
    }

    /// <summary>Updates the blocks that have changed. Returns false if there are none.</summary>
    /// <param name="atOnce">Merges immediately, so that frames don't depend on the machine's speed.</param>
    public bool Refresh(bool atOnce)
    {
        if (changed.Count == 0)
            return false;
        foreach (var block in changed)
        {
            block.Refresh(atOnce);
            if (!block.IsFinished && !unfinished.Contains(block))
                unfinished.Add(block);
        }
        changed.Clear();
        foreach (var (position, block) in blocks)
            if (block.Members.Count == 0)
                blocks.Remove(position);
        DropFarLevels();
        CollectBlocks();
        return true;
    }

    void DropFarLevels()
    {
        foreach (var level in far ?? [])
            PieceMerger.Free(level);
        far = null;
        quiet = 0;
        made = null;
        changes++;
    }

    void CollectBlocks()
    {
        Levels[0] = [.. blocks.Values.SelectMany(static block => block.Pieces)];
        for (var i = 0; i < FarLevels.Length; i++)
            Levels[i + 1] = far?[i] ?? Levels[0];
        if (Levels[0].Length == 0)
            return;
        var bounds = Levels[0][0].Bounds;
        foreach (ref readonly var piece in Levels[0].AsSpan())
            bounds.Encapsulate(piece.Bounds);
        Bounds = bounds;
    }

    /// <summary>Replaces individual pieces with the blocks that have been merged from them on another thread.</summary>
    /// <param name="vertices">Number of vertices that may still be uploaded for this frame. The last block may exceed it.</param>
    /// <returns>False if there were no such blocks.</returns>
    public bool FinishBlocks(ref int vertices)
    {
        var hasChanged = false;
        for (var i = unfinished.Count - 1; i >= 0; i--)
        {
            var block = unfinished[i];
            if (!block.IsFinished)
                block.Wait();
            if (block.WaitingVertices is { } waiting && vertices > 0)
            {
                vertices -= waiting;
                block.ShowMade();
                hasChanged = true;
            }
            if (block.IsFinished)
                unfinished.RemoveAt(i);
        }
        if (hasChanged)
            CollectBlocks();
        return hasChanged;
    }

    /// <summary>
    /// Builds the far levels once the region has stopped changing; until then, the near one is shown instead. Returns true only in the call
    /// that completes them.
    /// </summary>
    /// <param name="atOnce">Builds them immediately, so that frames don't depend on the machine's speed.</param>
    public bool MakeFarLevels(bool atOnce)
    {
        if (quiet is not null && (atOnce || ++quiet >= QuietFrames))
        {
            quiet = null;
            var mergers = Array.ConvertAll(FarLevels, GatherAll);
            if (atOnce)
                made = BuildAll(mergers);
            else
                BuildInBackground(mergers);
        }
        if (made is null)
            return false;
        made.CopyTo(Levels, 1);
        far = made;
        made = null;
        return true;
    }

    async void BuildInBackground(PieceMerger[] mergers)
    {
        var changesAtStart = changes;
        try
        {
            var built = await Background.Run(() => BuildAll(mergers));
            if (changesAtStart == changes)
                made = built;
        }
        // The game modified a mesh during the merge. Once the change has been detected, the levels are built again.
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException) { }
    }

    static Piece[][] BuildAll(PieceMerger[] mergers) => Array.ConvertAll(mergers, static merger => merger.Build());

    PieceMerger GatherAll(float seenFrom)
    {
        var merger = new PieceMerger();
        foreach (var block in blocks.Values)
        foreach (var member in block.Members)
            if (member.IsSeenFrom(seenFrom))
                merger.Add(member, float.PositiveInfinity);
        return merger;
    }
}
