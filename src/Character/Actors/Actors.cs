namespace ZarnCharacter;

/// <summary>Registry of all actors that take part in fights.</summary>
public static class Actors
{
    static readonly Registry<BaseActor> registry = new();

    public static IReadOnlyList<BaseActor> All => registry.All;

    /// <summary>The same list as <see cref="All"/>. Its concrete type lets foreach loops run without an allocation.</summary>
    internal static List<BaseActor> Listed => registry.All;

    public static int Count => registry.All.Count;

    public static BaseActor Get(int index) => registry.All[index];

    /// <summary>Returns the actor on this object itself, not on a parent or child.</summary>
    public static BaseActor? Get(SceneObject? holder) => registry.Get(holder);

    public static void Register(BaseActor actor) => registry.Add(actor);

    public static void Unregister(BaseActor actor) => registry.Remove(actor);
}
