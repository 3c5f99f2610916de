using System.Diagnostics;

namespace ZarnStudios;

/// <summary>
/// Activates and destroys hierarchies of scenery objects one child at a time, over several frames, so that the game doesn't stutter. If the
/// scene has no switcher, everything happens at once.
/// </summary>
public sealed class TreeSwitcher : Component
{
    /// <summary>Time for this work in each frame. A single piece may take longer.</summary>
    const double SliceMilliseconds = 3.0;

    /// <summary>Multiplier for the time in each frame while a cover hides the world.</summary>
    const double CoveredHurry = 8.0;

    static TreeSwitcher? instance;

    readonly record struct Work(SceneObject Tree, bool IsLeaving);

    [Runtime]
    readonly Queue<Work> waiting = [];

    /// <summary>Index of the next child to activate in the current tree.</summary>
    [Runtime]
    int next;

    /// <summary>True while the player can't see the world yet.</summary>
    [Runtime]
    public bool IsCovered { get; set; }
    public bool IsIdle => waiting.Count == 0;

    protected override void OnCreated() => instance = this;

    /// <summary>Activates the children of a tree over the next frames. They have to be inactive.</summary>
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
        // With fixed time steps, the game must not depend on real time, so everything happens at once.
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

    /// <summary>Destroys what is still waiting for removal, because nothing else would.</summary>
    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
        foreach (var (tree, isLeaving) in waiting)
            if (isLeaving)
                DestroyNow(tree);
    }
}
