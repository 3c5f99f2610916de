namespace ZarnEngine;

public sealed partial class SceneList
{
    /// <summary>Parent of new objects without a parent, on a thread that builds scenery.</summary>
    [ThreadStatic]
    static Transform? placeOfThread;

    internal static Transform? PlaceOfThread => placeOfThread;

    /// <summary>
    /// Builds an object tree on another thread while the game goes on. Like a template, it is never active until its parts are moved below
    /// an object of a scene. The build may create objects and read finished data, but must not touch the scenes.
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
