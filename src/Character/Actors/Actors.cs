namespace ZarnCharacter;

/// <summary>Everybody who takes part in fights; found without searching the scene.</summary>
public static class Actors
{
    static readonly List<BaseActor> all = [];
    static readonly Dictionary<SceneObject, BaseActor> byObject = [];

    public static IReadOnlyList<BaseActor> All => all;
    /// <summary>The same to go through without an allocation.</summary>
    internal static List<BaseActor> Listed => all;
    public static int Count => all.Count;

    public static BaseActor Get(int index) => all[index];
    /// <summary>The actor on this very object.</summary>
    public static BaseActor? Get(SceneObject? holder) => holder ? byObject.GetValueOrDefault(holder) : null;

    public static void Register(BaseActor actor)
    {
        if (byObject.TryAdd(actor.SceneObject, actor)) all.Add(actor);
    }

    public static void Unregister(BaseActor actor)
    {
        if (all.Remove(actor)) byObject.Remove(actor.SceneObject);
    }
}
