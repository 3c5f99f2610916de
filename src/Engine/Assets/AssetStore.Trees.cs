namespace ZarnEngine;

/// <remarks>Trees of objects that are made anew for whoever asks: too many to keep, too large for one frame.</remarks>
public sealed partial class AssetStore
{
    readonly Dictionary<string, Action<SceneObject>> trees = new(StringComparer.Ordinal);

    /// <param name="build">Runs on another thread: it may make objects and read finished things, and must leave the scenes alone.</param>
    public void RegisterTree(string path, Action<SceneObject> build) => trees[path] = build;

    public bool HasTree(string path) => trees.ContainsKey(path);

    /// <summary>
    /// Under its parent in a later frame, with its children switched off: they are switched on a few at a time. Ends
    /// without a tree where nothing is registered.
    /// </summary>
    /// <param name="use">Gets the tree as soon as it is there.</param>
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
            made = await Game.Current.Scenes.MakeAside(request.Path, root =>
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
