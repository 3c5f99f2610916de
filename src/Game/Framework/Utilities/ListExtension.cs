namespace ZarnStudios;

public static class ListExtension
{
    /// <summary>Returns whether there is a match. Only the first one is considered, and it must not be null.</summary>
    public static bool Contains<T>(this List<T> list, Predicate<T> match)
        where T : class => list.Find(match) is not null;
}
