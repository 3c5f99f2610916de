namespace Rigwork.Base;

/// <summary>Keeps the names of presets in a list unique, regardless of case, because presets are found by their names.</summary>
static class PresetNames
{
    /// <summary>Returns the name, with " (1)", " (2)", … appended if another preset already has it.</summary>
    public static string MakeUnique<T>(string? name, string unnamed, T self, IReadOnlyList<T>? others, Func<T, string> nameOf)
    {
        if (string.IsNullOrWhiteSpace(name))
            name = unnamed;
        var unique = name;
        for (var number = 1; IsTaken(unique); number++)
            unique = $"{name} ({number})";
        return unique;

        bool IsTaken(string candidate)
        {
            if (others is null)
                return false;
            foreach (var other in others)
                if (!ReferenceEquals(other, self) && string.Equals(nameOf(other), candidate, StringComparison.OrdinalIgnoreCase))
                    return true;
            return false;
        }
    }
}
