namespace Nimbo;

public static class TransformUtils
{
    /// <summary>Destroys everything below the node, the last child first.</summary>
    public static Transform Clear(Transform transform)
    {
        for (var i = transform.ChildCount - 1; i >= 0; i--)
            EngineObject.Destroy(transform.GetChild(i).SceneObject);
        return transform;
    }
}
