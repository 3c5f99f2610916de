namespace ZarnEngine;

public sealed partial class SceneList
{
    /// <summary>On a thread that makes scenery, objects without a parent go below this.</summary>
    [ThreadStatic]
    static Transform? placeOfThread;

    internal static Transform? PlaceOfThread => placeOfThread;

    /// <summary>
    /// Makes a tree on another thread while the game goes on. Like a template it is never active, until its pieces are
    /// moved below an object of a scene. The build may make objects and read finished things; it must leave the scenes alone.
    /// </summary>
    public Task<SceneObject> MakeAside(string name, Action<SceneObject> build)
    {
        var root = MakeTemplate(name, static _ => { });
        return Background.Run(() =>
        {
            placeOfThread = root.Transform;
            try
            {
                build(root);
            }
            finally
            {
                placeOfThread = null;
            }
            return root;
        });
    }
}
