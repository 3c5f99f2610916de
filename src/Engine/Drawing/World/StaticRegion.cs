namespace ZarnEngine;

/// <summary>
/// A square of the world with what never moves in it. From near it is drawn by blocks, so that those out of sight cost
/// nothing; from afar as a whole, with the simplest version of each thing.
/// </summary>
sealed class StaticRegion
{
    /// <summary>Side of a block, metres.</summary>
    const float BlockSize = 64f;
    const int BlocksPerSide = 4;

    /// <summary>
    /// A place that fills piece by piece would have its far levels made anew each time:
    /// they wait for so many pictures without a change.
    /// </summary>
    const int QuietPictures = 12;

    /// <summary>From where on, metres, the region is drawn as a whole, and more simply still.</summary>
    static readonly float[] FarLevels = [200f, 500f];

    readonly Dictionary<(int, int), StaticBlock> blocks = [];
    readonly HashSet<StaticBlock> changed = [];
    readonly List<StaticBlock> unfinished = [];

    /// <summary>Pictures since the last change, while the far levels aren't begun yet.</summary>
    int? quiet;

    /// <summary>Far levels from another thread; none while they are being made.</summary>
    Piece[][]? made;

    /// <summary>Those that are drawn.</summary>
    Piece[][]? far;
    int changes;

    /// <summary>The blocks' pieces first, then those of each far level.</summary>
    public Piece[][] Levels { get; } = new Piece[FarLevels.Length + 1][];
    public Bounds Bounds { get; private set; }
    public bool IsEmpty => blocks.Count == 0;

    public static (int X, int Z) BlockOf(MeshRenderer renderer)
    {
        var centre = renderer.Bounds.Centre;
        return ((int)MathF.Floor(centre.X / BlockSize), (int)MathF.Floor(centre.Z / BlockSize));
    }

    public static (int, int) PlaceOf((int X, int Z) block) =>
        ((int)MathF.Floor((float)block.X / BlocksPerSide), (int)MathF.Floor((float)block.Z / BlocksPerSide));

    public static int LevelAt(float distance)
    {
        var level = 0;
        while (level < FarLevels.Length && distance >= FarLevels[level])
            level++;
        return level;
    }

    public void Add(MeshRenderer renderer, (int, int) place)
    {
        renderer.StaticBlock = place;
        if (!blocks.TryGetValue(place, out var block))
            blocks[place] = block = new();
        block.Add(StaticMember.Of(renderer));
        changed.Add(block);
    }

    public void Remove(MeshRenderer renderer, (int, int) place)
    {
        blocks[place].Remove(renderer);
        renderer.StaticBlock = null;
        changed.Add(blocks[place]);
    }

    /// <summary>Notices other meshes and materials of its members.</summary>
    public void LookForChanges()
    {
        foreach (var block in blocks.Values)
            if (block.LookForChanges())
                changed.Add(block);
    }

    /// <summary>False while nothing has changed.</summary>
    /// <param name="atOnce">Each picture is to be the same, however fast the machine.</param>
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
        foreach (var (place, block) in blocks)
            if (block.Members.Count == 0)
                blocks.Remove(place);
        DropFarLevels();
        CollectBlocks();
        return true;
    }

    void DropFarLevels()
    {
        foreach (var level in far ?? [])
            PieceMerger.Free(level);
        (far, quiet, made) = (null, 0, null);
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

    /// <summary>Blocks that were merged on another thread take the place of their single things.</summary>
    /// <param name="vertices">What the graphics card may still get for this picture; a single block may be more.</param>
    /// <returns>False while there are none.</returns>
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

    /// <summary>Until then the near ones stand in for them. True when they have just been made.</summary>
    /// <param name="atOnce">Each picture is to be the same, however fast the machine.</param>
    public bool MakeFarLevels(bool atOnce)
    {
        if (quiet is not null && (atOnce || ++quiet >= QuietPictures))
        {
            quiet = null;
            var mergers = Array.ConvertAll(FarLevels, GatherAll);
            if (atOnce)
                made = BuildAll(mergers);
            else
                BuildAside(mergers);
        }
        if (made is null)
            return false;
        made.CopyTo(Levels, 1);
        (far, made) = (made, null);
        return true;
    }

    async void BuildAside(PieceMerger[] mergers)
    {
        var begun = changes;
        try
        {
            var built = await Background.Run(() => BuildAll(mergers));
            if (begun == changes)
                made = built;
        }
        // A mesh was written meanwhile: once that is noticed, there is another try.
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
