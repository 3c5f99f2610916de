namespace ZarnEngine;

public partial class Transform
{
    public Transform? Parent
    {
        get => parent;
        set => SetParent(value);
    }
    public Transform Root => parent is null ? this : parent.Root;
    public int ChildCount => children.Count;

    public Transform GetChild(int index) => children[index];

    /// <summary>Keeps the world pose, or the local pose if <paramref name="keepWorldPose"/> is false.</summary>
    public void SetParent(Transform? newParent, bool keepWorldPose = true)
    {
        if (newParent is { IsDestroyed: true })
            newParent = null;
        if (ReferenceEquals(newParent, parent))
            return;
        if (newParent is not null && newParent.IsChildOf(this))
            throw new InvalidOperationException($"{newParent.Name} lies below {Name} and can't become its parent.");

        var (position, rotation, scale) = (Position, Rotation, LossyScale);
        var scene = newParent is null ? SceneObject.Scene : newParent.SceneObject.Scene;
        Detach();
        SceneObject.Scene.RemoveRoot(SceneObject);
        if (newParent is null)
            scene.AddRoot(SceneObject);
        else
            AttachTo(newParent);

        if (keepWorldPose)
        {
            var above = newParent is null ? System.Numerics.Vector3.One : newParent.LossyScale;
            localScale = new(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
            isWorldStale = false;
            SetPositionAndRotation(position, rotation);
        }
        else
        {
            isWorldStale = false;
            MarkMoved();
        }
        SceneObject.RefreshActive();

        static float Ratio(float wanted, float above) => above == 0f ? 0f : wanted / above;
    }

    /// <summary>Also true for the transform itself.</summary>
    public bool IsChildOf(Transform other)
    {
        for (var one = this; one is not null; one = one.parent)
            if (ReferenceEquals(one, other))
                return true;
        return false;
    }

    /// <summary>Finds a child by name, or a descendant by path with slashes. Includes inactive objects.</summary>
    public Transform? Find(string path)
    {
        var current = this;
        foreach (var name in path.Split('/'))
        {
            Transform? next = null;
            foreach (var child in current.children)
                if (!child.IsDestroyed && child.Name == name)
                {
                    next = child;
                    break;
                }
            if (next is null)
                return null;
            current = next;
        }
        return current;
    }

    public int SiblingIndex
    {
        get => parent is null ? SceneObject.Scene.IndexOfRoot(SceneObject) : parent.children.IndexOf(this);
        set
        {
            if (parent is null)
            {
                SceneObject.Scene.MoveRoot(SceneObject, value);
                return;
            }
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.OnChildrenChanged();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    internal void AttachTo(Transform newParent)
    {
        parent = newParent;
        newParent.children.Add(this);
        SetSceneOfTree(newParent.SceneObject.Scene);
        newParent.OnChildrenChanged();
    }

    internal void Detach()
    {
        if (parent is null)
            return;
        parent.children.Remove(this);
        parent.OnChildrenChanged();
        parent = null;
    }

    /// <summary>Called when a child was added, removed or moved among its siblings.</summary>
    private protected virtual void OnChildrenChanged() { }

    internal void SetSceneOfTree(Scene scene)
    {
        SceneObject.Scene = scene;
        foreach (var child in children)
            child.SetSceneOfTree(scene);
    }
}
