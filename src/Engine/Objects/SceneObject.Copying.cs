using System.Numerics;

namespace ZarnEngine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies an object and everything below it. If the original is a component, its whole object is copied. References inside the tree
    /// point into the copy, references to outside objects stay the same, and plain records are copied. "(Clone)" is added to the name.
    /// </summary>
    public static T Instantiate<T>(T original)
        where T : EngineObject => TreeCopier.Copy(original, null, null);

    /// <summary>Copies an object below a new parent. The copy has the same local pose as the original.</summary>
    public static T Instantiate<T>(T original, Transform? parent)
        where T : EngineObject => TreeCopier.Copy(original, parent, null);

    /// <summary>Copies an object and places the copy at a pose in world space.</summary>
    public static T Instantiate<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null)
        where T : EngineObject => TreeCopier.Copy(original, parent, (position, rotation));

    /// <summary>Copies an object on the next frame instead of immediately.</summary>
    public static CopyRequest<T> InstantiateAsync<T>(T original, Transform? parent = null)
        where T : EngineObject => CopyLater(original, parent, null);

    /// <inheritdoc cref="InstantiateAsync{T}(T, Transform?)"/>
    public static CopyRequest<T> InstantiateAsync<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null)
        where T : EngineObject => CopyLater(original, parent, (position, rotation));

    static CopyRequest<T> CopyLater<T>(T original, Transform? parent, (Vector3, Quaternion)? pose)
        where T : EngineObject
    {
        var request = new CopyRequest<T>();
        Game.Current.Context.RunNextFrame(() =>
        {
            var isPossible = original is { IsDestroyed: false } && parent is not { IsDestroyed: true };
            if (!isPossible)
                Log.Warning($"{original?.Name} or its new parent was destroyed before the copy was made.");
            request.Complete(isPossible ? TreeCopier.Copy(original!, parent, pose) : null);
        });
        return request;
    }

    // ---- For the copier: an object that isn't in a scene yet, and so is inactive ----

    SceneObject(Transform transform)
    {
        Transform = transform;
        transform.SceneObject = this;
        components.Add(transform);
        transform.State = ComponentState.Created | ComponentState.Started; // "On" follows when the object is activated.
    }

    internal static SceneObject MakeCopyOf(SceneObject original) =>
        new(original.Transform is RectTransform ? new RectTransform() : new Transform())
        {
            Name = original.Name,
            Tag = original.Tag,
            layer = original.layer,
            activeSelf = original.activeSelf,
        };

    internal Component AttachNew(Type type)
    {
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        component.SceneObject = this;
        Attach(component);
        return component;
    }

    internal void Place(Transform? parent)
    {
        if ((parent ?? SceneList.ParentOnThread) is { } above)
            Transform.AttachTo(above);
        else
            Game.Current.Scenes.SceneOfNewObjects.AddRoot(this);
    }
}
