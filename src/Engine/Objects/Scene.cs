namespace ZarnEngine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
[Runtime]
public sealed class Scene(string name, int index)
{
    readonly List<SceneObject> roots = [];

    public string Name { get; } = name;

    /// <summary>Index in the list of scenes; −1 for scenes outside it.</summary>
    public int Index { get; } = index;

    public IReadOnlyList<SceneObject> Roots => roots;
    public bool IsLoaded { get; internal set; }

    /// <summary>While true, none of the scene's objects is active: the scene is still being built, or holds the templates.</summary>
    internal bool IsHeld { get; set; }

    internal void AddRoot(SceneObject root)
    {
        roots.Add(root);
        root.Transform.SetSceneOfTree(this);
    }

    internal void RemoveRoot(SceneObject root) => roots.Remove(root);

    internal int IndexOfRoot(SceneObject root) => roots.IndexOf(root);

    internal void MoveRoot(SceneObject root, int index)
    {
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }

    /// <summary>Marks all objects as active before the first <c>OnCreated</c> runs.</summary>
    internal void Release()
    {
        IsHeld = false;
        SceneObject.RefreshActive([.. roots]);
    }
}
