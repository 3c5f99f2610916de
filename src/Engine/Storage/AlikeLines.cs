namespace ZarnEngine;

/// <summary>Lets only the first of many like lines through, and counts the others: they would hide what matters, and fill the
/// disk.</summary>
sealed class AlikeLines
{
    /// <summary>How many lines of one kind are written in each minute.</summary>
    const int Most = 30;

    /// <summary>Where a message stops telling what has happened and begins to tell of whom, or of what.</summary>
    static readonly char[] Details = [':', '"', '\n'];

    readonly Dictionary<string, (int Count, string Latest)> kinds = [];
    DateTime minute;

    public bool Lets(string text)
    {
        var kind = KindOf(text);
        var count = kinds.GetValueOrDefault(kind).Count + 1;
        kinds[kind] = (count, text);
        return count <= Most;
    }

    /// <summary>At the end of a minute: one line for all that were held back of a kind.</summary>
    public IEnumerable<string> Sum(DateTime now)
    {
        if ((now - minute).Duration() < TimeSpan.FromMinutes(1))
            return [];
        minute = now;
        string[] sums =
        [
            .. kinds
                .Values.Where(static kind => kind.Count > Most)
                .Select(static kind => $"{kind.Count - Most} more like this: {kind.Latest}"),
        ];
        kinds.Clear();
        return sums;
    }

    static string KindOf(string text)
    {
        var end = text.IndexOfAny(Details);
        return string.Concat((end < 0 ? text : text[..end]).Where(static c => !char.IsAsciiDigit(c)));
    }
}
