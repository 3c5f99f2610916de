namespace ZarnEngine;

public sealed partial class SceneList
{
    /// <summary>On a thread that builds scenery, the object below which new root objects are placed.</summary>
    [ThreadStatic]
    static Transform? parentOnThread;

    internal static Transform? ParentOnThread => parentOnThread;

    /// <summary>
    /// Builds an object tree on another thread while the game goes on. The objects stay inactive until they are moved below an object of a
    /// scene. The build may create objects and read finished data, but must not touch the scenes.
    /// </summary>
    public Task<SceneObject> BuildInBackground(string name, Action<SceneObject> build)
    {
        var root = MakeTemplate(name, static _ => { });
        return Background.Run(() =>
        {
            parentOnThread = root.Transform;
            try
            {
                build(root);
            }
            finally
            {
                parentOnThread = null;
            }
            return root;
        });
    }
}
