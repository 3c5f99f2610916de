using System.Globalization;

namespace ZarnNetwork;

/// <summary>Where the game server is and by which key it is known: "host:port key".</summary>
public sealed record GameServerAddress(string Host, int Port, byte[] Key)
{
    /// <summary>Null for a text that names none.</summary>
    public static GameServerAddress? Parse(string text)
    {
        if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var place, var key])
            return null;
        var colon = place.LastIndexOf(':');
        if (colon <= 0 || !ushort.TryParse(place.AsSpan(colon + 1), CultureInfo.InvariantCulture, out var port))
            return null;
        try
        {
            return new(place[..colon], port, Convert.FromBase64String(key));
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>The account service that all its players share has the next door, and the same key.</summary>
    public GameServerAddress Accounts => this with { Port = Port + 1 };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Host}:{Port} {Convert.ToBase64String(Key)}");
}
