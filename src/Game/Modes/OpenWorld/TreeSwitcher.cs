using System.Diagnostics;

namespace ZarnStudios;

/// <summary>
/// Switches trees of scenery on and takes them away, child by child, so that no frame is late for it. Without one in the
/// scene it all happens at once.
/// </summary>
public sealed class TreeSwitcher : Component
{
    /// <summary>How much of each frame switching may take; a single piece may take longer.</summary>
    const double SliceMilliseconds = 3.0;

    /// <summary>Times as much a frame while a cover hides the world.</summary>
    const double CoveredHurry = 8.0;

    static TreeSwitcher? instance;

    readonly record struct Work(SceneObject Tree, bool IsLeaving);

    [Runtime]
    readonly Queue<Work> waiting = [];

    /// <summary>The number of the tree whose turn it is.</summary>
    [Runtime]
    int next;

    /// <summary>Nobody sees the world yet.</summary>
    [Runtime]
    public bool IsCovered { get; set; }
    public bool IsIdle => waiting.Count == 0;

    protected override void OnCreated() => instance = this;

    /// <summary>Its children are off; they come on in the next frames.</summary>
    public static void SwitchOn(SceneObject tree) => Begin(new(tree, IsLeaving: false));

    public static void Remove(SceneObject? tree)
    {
        if (tree)
            Begin(new(tree, IsLeaving: true));
    }

    static void Begin(Work work)
    {
        if (instance)
            instance.waiting.Enqueue(work);
        else
            for (var next = 0; !Step(work, ref next); ) { }
    }

    protected override void OnFrame()
    {
        if (waiting.Count == 0)
            return;
        var (begin, slice) = (Stopwatch.GetTimestamp(), SliceMilliseconds * (IsCovered ? CoveredHurry : 1.0));
        // A stepped game counts frames, not milliseconds: there all comes at once.
        while (
            waiting.TryPeek(out var work) && (Game.Current.Options.IsStepped || Stopwatch.GetElapsedTime(begin).TotalMilliseconds < slice)
        )
        {
            if (!Step(work, ref next))
                continue;
            waiting.Dequeue();
            next = 0;
        }
    }

    /// <returns>True once nothing is left to do.</returns>
    static bool Step(Work work, ref int next)
    {
        if (!work.Tree)
            return true;
        var pieces = work.Tree.Transform;
        if (work.IsLeaving)
            DestroyNow(pieces.ChildCount > 0 ? pieces.GetChild(pieces.ChildCount - 1).SceneObject : work.Tree);
        else if (next < pieces.ChildCount)
            pieces.GetChild(next++).SceneObject.SetActive(true);
        else
            return true;
        return false;
    }

    /// <summary>What was to go goes now: nobody else would take it away.</summary>
    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
        foreach (var (tree, isLeaving) in waiting)
            if (isLeaving)
                DestroyNow(tree);
    }
}
