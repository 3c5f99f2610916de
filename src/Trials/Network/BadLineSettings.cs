using System.Globalization;
using System.Net;

namespace ZarnTrials;

/// <summary>What a bad connection does to each packet, in each direction.</summary>
/// <param name="Port">Port for the players.</param>
/// <param name="ServerPort">Port of the game server on this machine.</param>
/// <param name="Delay">In milliseconds.</param>
/// <param name="Spread">Maximum deviation from the delay, in milliseconds.</param>
/// <param name="Lost">Share of lost packets, in percent.</param>
/// <param name="Damaged">Share of damaged packets, in percent.</param>
/// <param name="Junk">Number of random packets per second that the server receives.</param>
/// <param name="Record">File that records everything that the players and the server send.</param>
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

    /// <summary>
    /// Settings for the account service, which uses the next port. They are the same, but without random packets and recording.
    /// </summary>
    public BadLineSettings ToAccounts => this with { Port = Port + 1, ServerPort = ServerPort + 1, Junk = 0, Record = null };

    /// <summary>Parses settings in the <see cref="Form"/> shown to the user. Omitted ones have no effect.</summary>
    public static BadLineSettings Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2)
            throw new FormatException($"A bad connection is described as {Form}.");
        var settings = new BadLineSettings(FirstOfTwoPorts(words[0]), FirstOfTwoPorts(words[1]));
        foreach (var word in words[2..])
            settings = word.Split('=', 2) switch
            {
                ["delay", var value] => settings with { Delay = Number(value) },
                ["spread", var value] => settings with { Spread = Number(value) },
                ["lost", var value] => settings with { Lost = Number(value) },
                ["damaged", var value] => settings with { Damaged = Number(value) },
                ["junk", var value] => settings with { Junk = Number(value) },
                ["record", var value] => settings with { Record = value },
                _ => throw new FormatException($"\"{word}\" isn't a setting of a bad connection: {Form}."),
            };
        return settings;
    }

    static int FirstOfTwoPorts(string text) =>
        Number(text) is > 0 and < IPEndPoint.MaxPort and var port
            ? port
            : throw new FormatException($"\"{text}\" isn't a port from 1 to {IPEndPoint.MaxPort - 1}.");

    static int Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"\"{text}\" isn't a whole number.");
}
