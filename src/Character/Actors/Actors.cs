namespace ZarnCharacter;

/// <summary>Everybody who takes part in fights.</summary>
public static class Actors
{
    static readonly Registry<BaseActor> registry = new();

    public static IReadOnlyList<BaseActor> All => registry.All;

    /// <summary>The same to go through without an allocation.</summary>
    internal static List<BaseActor> Listed => registry.All;
    public static int Count => registry.All.Count;

    public static BaseActor Get(int index) => registry.All[index];

    /// <summary>The actor on this very object.</summary>
    public static BaseActor? Get(SceneObject? holder) => registry.Get(holder);

    public static void Register(BaseActor actor) => registry.Add(actor);

    public static void Unregister(BaseActor actor) => registry.Remove(actor);
}
