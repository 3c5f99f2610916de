namespace ZarnEngine;

/// <summary>A request for a tree of objects. Release it when the tree is no longer needed, whether or not the request is done.</summary>
[Runtime]
public sealed class TreeRequest(string path) : IWaitable
{
    public string Path { get; } = path;
    public bool IsDone { get; private set; }
    public bool IsReleased { get; private set; }

    /// <summary>Null until the request is done, or if the tree couldn't be created.</summary>
    public SceneObject? Tree { get; private set; }

    /// <summary>
    /// Hands over the tree. The caller must destroy it, either as a whole or in steps over several frames. A tree that isn't finished yet
    /// is discarded.
    /// </summary>
    public SceneObject? Release()
    {
        var held = Tree;
        IsReleased = true;
        Tree = null;
        return held;
    }

    internal void Complete(SceneObject? tree) => (IsDone, Tree) = (true, tree);
}
