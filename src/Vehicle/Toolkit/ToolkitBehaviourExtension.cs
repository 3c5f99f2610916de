namespace Rigwork.Base;

/// <summary>A component that serves another one, on its own object or above it.</summary>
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
