using System.Numerics;

namespace ZarnEngine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies an object, or a component with its whole object, and all below it. References inside the tree point
    /// into the copy, those outside stay shared, plain records are copied. The copy is named with "(Clone)".
    /// </summary>
    public static T Instantiate<T>(T original)
        where T : EngineObject => TreeCopier.Copy(original, null, null);

    /// <summary>Keeps the local pose under the parent.</summary>
    public static T Instantiate<T>(T original, Transform? parent)
        where T : EngineObject => TreeCopier.Copy(original, parent, null);

    /// <summary>At a pose in the world.</summary>
    public static T Instantiate<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null)
        where T : EngineObject => TreeCopier.Copy(original, parent, (position, rotation));

    /// <summary>The copy stands on a later frame.</summary>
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

    // ---- For the copier: an object that stands nowhere yet, and so is not active ----

    SceneObject(Transform transform)
    {
        Transform = transform;
        transform.SceneObject = this;
        components.Add(transform);
        transform.State = ComponentState.Created | ComponentState.Started; // On with the object.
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
        if ((parent ?? SceneList.PlaceOfThread) is { } above)
            Transform.AttachTo(above);
        else
            Game.Current.Scenes.PlaceOfNewObjects.AddRoot(this);
    }
}
