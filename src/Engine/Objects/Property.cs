namespace ZarnEngine;

/// <summary>Helps setters that react only to a change.</summary>
static class Property
{
    /// <summary>Stores a new value. Returns false if it equals the old one.</summary>
    public static bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        return true;
    }
}
