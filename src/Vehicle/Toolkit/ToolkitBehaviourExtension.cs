namespace Rigwork.Base;

/// <summary>A component that serves another one on the same object or on a parent.</summary>
public abstract class ToolkitBehaviourExtension<T> : ToolkitBehaviour
    where T : Component
{
    [Runtime]
    T? host;

    public T? Base
    {
        get
        {
            if (!host)
                host = GetComponent<T>();
            if (!host)
                host = GetComponentInParent<T>();
            return host;
        }
    }
}
