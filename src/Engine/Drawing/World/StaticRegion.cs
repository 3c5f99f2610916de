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
    /// <summary>Larger meshes gain nothing from being merged with their neighbours in a block.</summary>
    const int MaxMergedVertices = 3000;
    /// <summary>
    /// A place that fills piece by piece would have its far levels made anew each time:
    /// they wait for so many pictures without a change.
    /// </summary>
    const int QuietPictures = 12;

    /// <summary>From where on, metres, the region is drawn as a whole, and more simply still.</summary>
    static readonly float[] FarLevels = [200f, 500f];

    readonly Dictionary<(int, int), List<StaticMember>> blocks = [];
    readonly Dictionary<(int, int), Piece[]> blockPieces = [];
    readonly HashSet<(int, int)> changed = [];
    /// <summary>Pictures since the last change, while the far levels aren't begun yet.</summary>
    int? quiet;
    /// <summary>Far levels from another thread; none while they are being made.</summary>
    Piece[][]? made;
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
        while (level < FarLevels.Length && distance >= FarLevels[level]) level++;
        return level;
    }

    public void Add(MeshRenderer renderer, (int, int) block)
    {
        renderer.StaticBlock = block;
        if (!blocks.TryGetValue(block, out var members)) blocks[block] = members = [];
        members.Add(StaticMember.Of(renderer));
        changed.Add(block);
    }

    public void Remove(MeshRenderer renderer, (int, int) block)
    {
        var members = blocks[block];
        members.RemoveAt(members.FindIndex(m => ReferenceEquals(m.Renderer, renderer)));
        renderer.StaticBlock = null;
        changed.Add(block);
    }

    /// <summary>Notices other meshes and materials of its members.</summary>
    public void LookForChanges()
    {
        foreach (var (block, members) in blocks)
            for (var i = 0; i < members.Count; i++)
            {
                if (members[i].IsUpToDate) continue;
                members[i] = StaticMember.Of(members[i].Renderer);
                changed.Add(block);
            }
    }

    /// <summary>False while nothing has changed.</summary>
    public bool Refresh()
    {
        if (changed.Count == 0) return false;
        foreach (var block in changed)
        {
            blockPieces[block] = MergeBlock(blocks[block]);
            if (blocks[block].Count == 0) { blocks.Remove(block); blockPieces.Remove(block); }
        }
        changed.Clear();
        Levels[0] = [.. blockPieces.Values.SelectMany(p => p)];
        for (var i = 0; i < FarLevels.Length; i++) Levels[i + 1] = Levels[0];
        (quiet, made) = (0, null);
        changes++;
        if (Levels[0].Length == 0) return true;
        var bounds = Levels[0][0].Bounds;
        foreach (ref readonly var piece in Levels[0].AsSpan()) bounds.Encapsulate(piece.Bounds);
        Bounds = bounds;
        return true;
    }

    /// <summary>Until then the near ones stand in for them. True when they have just been made.</summary>
    /// <param name="atOnce">Each picture is to be the same, however fast the machine.</param>
    public bool MakeFarLevels(bool atOnce)
    {
        if (quiet is not null && (atOnce || ++quiet >= QuietPictures))
        {
            quiet = null;
            var mergers = Array.ConvertAll(FarLevels, GatherAll);
            if (atOnce) made = BuildAll(mergers);
            else BuildAside(mergers);
        }
        if (made is null) return false;
        made.CopyTo(Levels, 1);
        made = null;
        return true;
    }

    async void BuildAside(PieceMerger[] mergers)
    {
        var begun = changes;
        try
        {
            var built = await Background.Run(() => BuildAll(mergers));
            if (begun == changes) made = built;
        }
        // A mesh was written meanwhile: once that is noticed, there is another try.
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException) { }
    }

    static Piece[][] BuildAll(PieceMerger[] mergers) => Array.ConvertAll(mergers, static merger => merger.Build());

    static Piece[] MergeBlock(List<StaticMember> members)
    {
        var pieces = new List<Piece>();
        var merger = new PieceMerger();
        foreach (var member in members)
        {
            if (!member.Mesh || member.MaterialCount == 0) continue;
            if (member.Mesh.Vertices.Length > MaxMergedVertices || member.Renderer.DetailOf || member.Renderer.OnlyCastsShadow)
                pieces.Add(Piece.Of(member.Renderer, member.Mesh));
            else merger.Add(member, member.SeenTo);
        }
        return [.. pieces, .. merger.Build()];
    }

    PieceMerger GatherAll(float seenFrom)
    {
        var merger = new PieceMerger();
        foreach (var members in blocks.Values)
            foreach (var member in members)
                if (member.Mesh && member.MaterialCount > 0 && member.IsSeenFrom(seenFrom)) merger.Add(member, float.PositiveInfinity);
        return merger;
    }
}
