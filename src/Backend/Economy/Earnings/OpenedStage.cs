using System.Globalization;

namespace Nimbo;

/// <summary>An unlocked stage of the career, such as "nlckdrce3" = "unlocked", "nlckdstory1" = "m" or "nlckdpark" = "4".</summary>
public sealed class OpenedStage
{
    /// <summary>Prefix of all keys.</summary>
    public const string Prefix = "nlckd";

    static readonly string[] difficulties = ["e", "m", "h"];

    public string Key = "";
    public string Value = "";

    /// <summary>
    /// Whether this value means more progress than the stored one. A replayed old level or a late report must not undo progress.
    /// </summary>
    /// <param name="stored">Null or empty if nothing is stored.</param>
    public bool IsBeyond(string? stored) => string.IsNullOrEmpty(stored) || GetRank(Value) > GetRank(stored);

    static int GetRank(string value)
    {
        if (Array.IndexOf(difficulties, value) is >= 0 and var difficulty)
            return difficulty;
        return int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var level) ? level : 0;
    }
}
