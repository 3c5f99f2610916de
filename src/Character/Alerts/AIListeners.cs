namespace ZarnCharacter;

public static class AIListeners
{
    static readonly Registry<AIListener> registry = new();

    public static IReadOnlyList<AIListener> All => registry.All;

    public static AIListener? Get(SceneObject? holder) => registry.Get(holder);

    public static void Register(AIListener listener) => registry.Add(listener);

    public static void Unregister(AIListener listener) => registry.Remove(listener);
}
