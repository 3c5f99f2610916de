namespace ZarnStudios;

public static class ListExtension
{
    /// <summary>The first element that matches exists and isn't empty.</summary>
    public static bool Contains<T>(this List<T> list, Predicate<T> match)
        where T : class => list.Find(match) is not null;
}
