namespace Nimbo;

public static class TransformUtils
{
    /// <summary>Destroys all children, starting with the last one.</summary>
    public static Transform Clear(Transform transform)
    {
        for (var i = transform.ChildCount - 1; i >= 0; i--)
            EngineObject.Destroy(transform.GetChild(i).SceneObject);
        return transform;
    }
}
