using System.Globalization;

namespace ZarnTrials;

/// <summary>What a bad line does to each packet, on each of its two ways.</summary>
/// <param name="Port">Where players come in.</param>
/// <param name="ServerPort">The port of the game server on this machine.</param>
/// <param name="Delay">Milliseconds.</param>
/// <param name="Spread">Milliseconds that a packet may come sooner or later.</param>
/// <param name="Lost">Percent.</param>
/// <param name="Damaged">Percent.</param>
/// <param name="Junk">Packets of nonsense that the server gets, a second.</param>
/// <param name="Record">A file that takes all that players and server say.</param>
public sealed record BadLineSettings(
    int Port,
    int ServerPort,
    int Delay = 0,
    int Spread = 0,
    int Lost = 0,
    int Damaged = 0,
    int Junk = 0,
    string? Record = null
)
{
    public const string Form = "\"PORT SERVERPORT delay=100 spread=30 lost=10 damaged=2 junk=0 record=FILE\"";

    /// <summary>The same for the account service behind the next port.</summary>
    public BadLineSettings ToAccounts => this with { Port = Port + 1, ServerPort = ServerPort + 1, Junk = 0, Record = null };

    /// <summary>Words that are left out do nothing.</summary>
    public static BadLineSettings Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2)
            throw new FormatException($"A bad line is given as {Form}.");
        var settings = new BadLineSettings(Number(words[0]), Number(words[1]));
        foreach (var word in words[2..])
            settings = word.Split('=', 2) switch
            {
                ["delay", var value] => settings with { Delay = Number(value) },
                ["spread", var value] => settings with { Spread = Number(value) },
                ["lost", var value] => settings with { Lost = Number(value) },
                ["damaged", var value] => settings with { Damaged = Number(value) },
                ["junk", var value] => settings with { Junk = Number(value) },
                ["record", var value] => settings with { Record = value },
                _ => throw new FormatException($"\"{word}\" is none of a bad line's words: {Form}."),
            };
        return settings;
    }

    static int Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"\"{text}\" is no whole number.");
}
