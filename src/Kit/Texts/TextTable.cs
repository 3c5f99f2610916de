namespace ZarnKit;

/// <summary>The texts of one language, by term.</summary>
public sealed class TextTable : DataAsset
{
    public Dictionary<string, string> Terms { get; init; } = [];

    /// <summary>
    /// Parses lines of the form "term = text", where \n stands for a line break. Empty lines and lines that begin with # are skipped.
    /// </summary>
    public static TextTable Parse(string lines)
    {
        var table = new TextTable();
        foreach (var line in lines.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#')
                continue;
            var parts = line.Replace("\\n", "\n").Split(" = ", 2, StringSplitOptions.TrimEntries);
            if (parts.Length == 2)
                table.Terms[parts[0]] = parts[1];
            else
                Log.Error($"A text without a term: \"{line}\"");
        }
        return table;
    }
}
