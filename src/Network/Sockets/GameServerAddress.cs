using System.Globalization;

namespace ZarnNetwork;

/// <summary>Address and public key of a game server, written as "host:port key".</summary>
public sealed record GameServerAddress(string Host, int Port, byte[] Key)
{
    /// <summary>Returns null if the text isn't a valid address.</summary>
    public static GameServerAddress? Parse(string text)
    {
        if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var address, var key])
            return null;
        var colon = address.LastIndexOf(':');
        if (colon <= 0 || !ushort.TryParse(address.AsSpan(colon + 1), CultureInfo.InvariantCulture, out var port))
            return null;
        try
        {
            return new(address[..colon], port, Convert.FromBase64String(key));
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Address of the account service that the server's players share. It uses the next port and the same key.</summary>
    public GameServerAddress Accounts => this with { Port = Port + 1 };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Host}:{Port} {Convert.ToBase64String(Key)}");
}
