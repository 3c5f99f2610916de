namespace ZarnServices;

static class Chance
{
    /// <summary>Picks a random element, with a probability in proportion to its weight.</summary>
    public static T Draw<T>(this Random random, IReadOnlyCollection<T> from, Func<T, int> weightOf)
    {
        var left = random.Next(Math.Max(1, from.Sum(weightOf)));
        foreach (var one in from)
            if ((left -= weightOf(one)) < 0)
                return one;
        return from.Last();
    }
}
