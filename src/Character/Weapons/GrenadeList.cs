namespace ZarnCharacter;

/// <summary>Grenades that are going to explode.</summary>
public static class GrenadeList
{
    static readonly List<Grenade> all = [];

    public static IReadOnlyList<Grenade> All => all;

    /// <summary>The same list as <see cref="All"/>. Its concrete type lets foreach loops run without an allocation.</summary>
    internal static List<Grenade> Listed => all;

    public static int Count => all.Count;

    public static Grenade Get(int index) => all[index];

    internal static void Register(Grenade grenade)
    {
        if (!all.Contains(grenade))
            all.Add(grenade);
    }

    internal static void Unregister(Grenade grenade) => all.Remove(grenade);
}
