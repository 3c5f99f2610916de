namespace ZarnEngine;

/// <summary>
/// What never moves within a small square, merged by materials. Merging takes long, so it waits until nothing comes or goes and is
/// done on another thread; until then newcomers are drawn one by one.
/// </summary>
sealed class StaticBlock
{
    /// <summary>Larger meshes gain nothing from being merged with their neighbours.</summary>
    const int MaxMergedVertices = 3000;

    /// <summary>Without a change, after which merging begins.</summary>
    const int QuietPictures = 4;

    readonly List<StaticMember> members = [];

    /// <summary>The first so many of them are in what was merged.</summary>
    int mergedCount;
    Parts merged = Parts.None;
    Parts? made;
    int changes,
        quiet;
    bool isMerging;

    /// <summary>Those that stay as they are, and those that were made of several.</summary>
    sealed record Parts(Piece[] Single, Piece[] Made)
    {
        public static readonly Parts None = new([], []);
    }

    public IReadOnlyList<StaticMember> Members => members;
    public Piece[] Pieces { get; private set; } = [];
    public bool IsFinished => mergedCount == members.Count;

    /// <summary>Corners of what the other thread has merged and nobody has seen yet; the graphics card has to get them.</summary>
    public int? WaitingVertices { get; private set; }

    public void Add(StaticMember member)
    {
        members.Add(member);
        Change();
    }

    public void Remove(MeshRenderer renderer)
    {
        var place = members.FindIndex(one => ReferenceEquals(one.Renderer, renderer));
        members.RemoveAt(place);
        if (place < mergedCount)
            Split();
        Change();
    }

    /// <summary>Notices other meshes and materials of its members; false while there are none.</summary>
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
        (merged, mergedCount) = (Parts.None, 0);
    }

    void Change()
    {
        changes++;
        (quiet, made, WaitingVertices) = (0, null, null);
    }

    /// <summary>After changes.</summary>
    /// <param name="atOnce">Each picture is to be the same, however fast the machine.</param>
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

    /// <summary>Once a picture, until it is finished.</summary>
    public void Wait()
    {
        if (made is null && !isMerging && ++quiet >= QuietPictures)
            MergeAside();
    }

    public void ShowMade() => Show(made!);

    void Show(Parts all)
    {
        PieceMerger.Free(merged.Made);
        (merged, mergedCount, made, WaitingVertices) = (all, members.Count, null, null);
        Pieces = [.. all.Single, .. all.Made];
    }

    async void MergeAside()
    {
        var begun = changes;
        isMerging = true;
        try
        {
            var gathered = Gather();
            var built = await Background.Run(() => Merge(gathered));
            if (begun == changes)
                (made, WaitingVertices) = (built, built.Made.Sum(static piece => piece.Mesh.Vertices.Length));
        }
        // A mesh was written meanwhile: once that is noticed, there is another try.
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

    /// <summary>Seen from as far as it will be among the others.</summary>
    static Piece Single(in StaticMember member)
    {
        var piece = Piece.Of(member.Renderer, member.Mesh!);
        if (!StaysSingle(member))
            piece.SeenToSquared = member.SeenTo * member.SeenTo;
        return piece;
    }
}
