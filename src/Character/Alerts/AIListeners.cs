namespace ZarnCharacter;

public static class AIListeners
{
    static readonly List<AIListener> all = [];
    static readonly Dictionary<SceneObject, AIListener> byObject = [];

    public static IReadOnlyList<AIListener> All => all;
    public static AIListener? Get(SceneObject? holder) => holder ? byObject.GetValueOrDefault(holder) : null;

    public static void Register(AIListener listener)
    {
        if (byObject.TryAdd(listener.SceneObject, listener)) all.Add(listener);
    }

    public static void Unregister(AIListener listener)
    {
        if (all.Remove(listener)) byObject.Remove(listener.SceneObject);
    }
}
