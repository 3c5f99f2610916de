namespace ZarnTrials;

/// <summary>Thrown when a benchmark is asked to measure something that doesn't exist. The message lists what does.</summary>
public sealed class UnknownNameException(string name, IEnumerable<string> known)
    : Exception($"There is no \"{name}\". There are: {string.Join(", ", known)}.")
{
    public static void Check(IEnumerable<string> names, IReadOnlyCollection<string> known)
    {
        foreach (var name in names)
            if (!known.Contains(name))
                throw new UnknownNameException(name, known);
    }
}
