using System.Globalization;

namespace ZarnEngine;

/// <summary>The arguments of a script's line, read from left to right. Text in quotes may contain spaces.</summary>
public sealed class ScriptArguments(string text)
{
    int at;

    /// <summary>Returns all that hasn't been read yet.</summary>
    public string Rest()
    {
        var rest = text[at..].Trim();
        at = text.Length;
        return rest;
    }

    public string Text(string what)
    {
        while (at < text.Length && text[at] == ' ')
            at++;
        if (at == text.Length)
            throw new ScriptFailure($"{what} is missing");
        var isQuoted = text[at] == '"';
        if (isQuoted)
            at++;
        var end = text.IndexOf(isQuoted ? '"' : ' ', at);
        if (end < 0)
            end = isQuoted ? throw new ScriptFailure("a quote is never closed") : text.Length;
        var found = text[at..end];
        at = Math.Min(end + 1, text.Length);
        return found;
    }

    public float Number(string what)
    {
        var word = Text(what);
        return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new ScriptFailure($"{what} must be a number, not \"{word}\"");
    }

    public T Choice<T>(string what)
        where T : struct, Enum
    {
        var word = Text(what);
        // Names only, because Parse would also accept any number.
        var name = Array.Find(Enum.GetNames<T>(), n => n.Equals(word, StringComparison.OrdinalIgnoreCase));
        return name is null ? throw new ScriptFailure($"{what} can't be \"{word}\"") : Enum.Parse<T>(name);
    }

    public void End()
    {
        if (Rest() is { Length: > 0 } rest)
            throw new ScriptFailure($"\"{rest}\" isn't expected here");
    }
}
