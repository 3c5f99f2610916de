namespace ZarnEngine;

/// <summary>
/// All static objects within a small square, merged by material. Merging takes long, so it waits until nothing changes and runs on another
/// thread. Until then, new members are drawn individually.
/// </summary>
sealed class StaticBlock
{
    /// <summary>Larger meshes gain nothing from being merged.</summary>
    const int MaxMergedVertices = 3000;

    /// <summary>Frames without a change before merging begins.</summary>
    const int QuietFrames = 4;

    readonly List<StaticMember> members = [];

    /// <summary>Number of merged members, which are the first ones of the list.</summary>
    int mergedCount;

    Parts merged = Parts.None;
    Parts? made;
    int changes;
    int quiet;
    bool isMerging;

    /// <summary>Pieces of a single member, and pieces merged from several.</summary>
    sealed record Parts(Piece[] Single, Piece[] Made)
    {
        public static readonly Parts None = new([], []);
    }

    public IReadOnlyList<StaticMember> Members => members;
    public Piece[] Pieces { get; private set; } = [];
    public bool IsFinished => mergedCount == members.Count;

    /// <summary>Number of vertices that were merged on the other thread, and still have to be uploaded.</summary>
    public int? WaitingVertices { get; private set; }

    public void Add(StaticMember member)
    {
        members.Add(member);
        Change();
    }

    public void Remove(MeshRenderer renderer)
    {
        var index = members.FindIndex(one => ReferenceEquals(one.Renderer, renderer));
        members.RemoveAt(index);
        if (index < mergedCount)
            Split();
        Change();
    }

    /// <summary>Detects members that have changed, for example their mesh or material. Returns false if there are none.</summary>
    public bool LookForChanges()
    {
        var hasChanged = false;
        for (var i = 0; i < members.Count; i++)
        {
            if (members[i].IsUpToDate)
                continue;
            members[i] = StaticMember.Of(members[i].Renderer);
            if (i < mergedCount)
                Split();
            hasChanged = true;
        }
        if (hasChanged)
            Change();
        return hasChanged;
    }

    void Split()
    {
        PieceMerger.Free(merged.Made);
        merged = Parts.None;
        mergedCount = 0;
    }

    void Change()
    {
        changes++;
        quiet = 0;
        made = null;
        WaitingVertices = null;
    }

    /// <summary>Rebuilds the pieces after a change.</summary>
    /// <param name="atOnce">Merges immediately, so that frames don't depend on the machine's speed.</param>
    public void Refresh(bool atOnce)
    {
        if (atOnce)
        {
            Show(Merge(Gather()));
            return;
        }
        List<Piece> pieces = [.. merged.Single, .. merged.Made];
        for (var i = mergedCount; i < members.Count; i++)
            if (members[i].IsSeen)
                pieces.Add(Single(members[i]));
        Pieces = [.. pieces];
    }

    /// <summary>Counts a frame without a change. Called until the block is finished.</summary>
    public void Wait()
    {
        if (made is null && !isMerging && ++quiet >= QuietFrames)
            MergeInBackground();
    }

    public void ShowMade() => Show(made!);

    void Show(Parts all)
    {
        PieceMerger.Free(merged.Made);
        merged = all;
        mergedCount = members.Count;
        made = null;
        WaitingVertices = null;
        Pieces = [.. all.Single, .. all.Made];
    }

    async void MergeInBackground()
    {
        var changesAtStart = changes;
        isMerging = true;
        try
        {
            var gathered = Gather();
            var built = await Background.Run(() => Merge(gathered));
            if (changesAtStart == changes)
                (made, WaitingVertices) = (built, built.Made.Sum(static piece => piece.Mesh.Vertices.Length));
        }
        // The game modified a mesh during the merge. Try again once the change has been detected.
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException)
        {
            quiet = 0;
        }
        finally
        {
            isMerging = false;
        }
    }

    (Piece[] Single, PieceMerger Others) Gather()
    {
        var (single, others) = (new List<Piece>(), new PieceMerger());
        foreach (var member in members)
        {
            if (!member.IsSeen)
                continue;
            if (StaysSingle(member))
                single.Add(Single(member));
            else
                others.Add(member, member.SeenTo);
        }
        return ([.. single], others);
    }

    static Parts Merge((Piece[] Single, PieceMerger Others) gathered) => new(gathered.Single, gathered.Others.Build());

    static bool StaysSingle(in StaticMember member) =>
        member.Mesh!.Vertices.Length > MaxMergedVertices || member.Renderer.DetailOf || member.Renderer.OnlyCastsShadow;

    /// <summary>Builds a member's own piece, with the viewing distance that it will have when merged.</summary>
    static Piece Single(in StaticMember member)
    {
        var piece = Piece.Of(member.Renderer, member.Mesh!);
        if (!StaysSingle(member))
            piece.SeenToSquared = member.SeenTo * member.SeenTo;
        return piece;
    }
}
