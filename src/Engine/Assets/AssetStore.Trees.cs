namespace ZarnEngine;

/// <remarks>Trees of objects that are created for each request: too many to keep, and too large to create in one frame.</remarks>
public sealed partial class AssetStore
{
    readonly Dictionary<string, Action<SceneObject>> trees = new(StringComparer.Ordinal);

    /// <param name="build">Runs on another thread. It may create objects and read finished ones, but must not touch the scenes.</param>
    public void RegisterTree(string path, Action<SceneObject> build) => trees[path] = build;

    public bool HasTree(string path) => trees.ContainsKey(path);

    /// <summary>
    /// Creates a tree on another thread and adds it to the parent in a later frame. The tree's children are inactive, so that the caller
    /// can activate a few at a time.
    /// </summary>
    /// <param name="use">Called with the tree as soon as it has been added.</param>
    public TreeRequest MakeTree(string path, Transform parent, Action<SceneObject>? use = null)
    {
        var request = new TreeRequest(path);
        if (trees.TryGetValue(path, out var build))
            Make(request, build, parent, use);
        else
        {
            Log.Warning($"There is no tree \"{path}\".");
            request.Complete(null);
        }
        return request;
    }

    static async void Make(TreeRequest request, Action<SceneObject> build, Transform parent, Action<SceneObject>? use)
    {
        SceneObject? made = null;
        try
        {
            made = await Game.Current.Scenes.BuildInBackground(request.Path, root =>
            {
                build(root);
                for (var i = 0; i < root.Transform.ChildCount; i++)
                    root.Transform.GetChild(i).SceneObject.SetActive(false);
            });
        }
        catch (Exception e)
        {
            Log.Error($"The tree \"{request.Path}\" can't be made: {e}");
        }
        if (made is not null && (request.IsReleased || parent.IsDestroyed))
        {
            EngineObject.DestroyNow(made);
            made = null;
        }
        made?.Transform.SetParent(parent, keepWorldPose: false);
        request.Complete(made);
        if (made is not null)
            use?.Invoke(made);
    }
}
