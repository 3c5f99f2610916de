namespace ZarnStudios;

public static class ListExtension
{
    /// <summary>Returns whether an element matches. Returns false if the first match is null.</summary>
    public static bool Contains<T>(this List<T> list, Predicate<T> match)
        where T : class => list.Find(match) is not null;
}
