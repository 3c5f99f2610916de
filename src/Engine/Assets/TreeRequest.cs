namespace ZarnEngine;

/// <summary>A tree of objects on its way. Release it when nobody needs the tree any more, whether it is there or not.</summary>
[Runtime]
public sealed class TreeRequest(string path) : IWaitable
{
    public string Path { get; } = path;
    public bool IsDone { get; private set; }
    public bool IsReleased { get; private set; }

    /// <summary>Null until done, and when it couldn't be made.</summary>
    public SceneObject? Tree { get; private set; }

    /// <summary>Who gets the tree takes it away, at once or bit by bit; one that is still on its way never arrives.</summary>
    public SceneObject? Release()
    {
        var held = Tree;
        (IsReleased, Tree) = (true, null);
        return held;
    }

    internal void Complete(SceneObject? tree) => (IsDone, Tree) = (true, tree);
}
