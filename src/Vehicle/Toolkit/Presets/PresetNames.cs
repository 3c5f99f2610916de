namespace Rigwork.Base;

/// <summary>Presets are found by their name: no two in a list share one, whatever the case.</summary>
static class PresetNames
{
    /// <summary>The name itself, or with " (1)", " (2)", … behind it when another preset bears it.</summary>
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
