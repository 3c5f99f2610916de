using System.Globalization;

namespace Nimbo;

/// <summary>A stage of the career that is open now: "nlckdrce3" = "unlocked", "nlckdstory1" = "m", "nlckdpark" = "4".</summary>
public sealed class OpenedStage
{
    /// <summary>So begin the keys of all of them.</summary>
    public const string Prefix = "nlckd";

    static readonly string[] difficulties = ["e", "m", "h"];

    public string Key = "";
    public string Value = "";

    /// <summary>Nothing that is open is ever closed: an old level won again, or an old report that comes late, changes nothing.</summary>
    /// <param name="stored">Empty or null for none.</param>
    public bool IsFurtherThan(string? stored) => string.IsNullOrEmpty(stored) || RankOf(Value) > RankOf(stored);

    static int RankOf(string value) =>
        Array.IndexOf(difficulties, value) is >= 0 and var difficulty ? difficulty
        : int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var level) ? level
        : 0;
}
