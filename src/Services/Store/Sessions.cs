using System.Security.Cryptography;
using System.Text;

namespace ZarnServices;

/// <summary>Signed-in clients. Only the client gets its token; the service stores a hash.</summary>
sealed class Sessions(Database database)
{
    static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    /// <summary>Number of sessions kept for a player: the latest ones.</summary>
    const int MaxPerPlayer = 10;

    public string? PlayerOf(string token) =>
        token.Length == 0 ? null : database.Text($"SELECT player FROM sessions WHERE hash = {Hash(token)}");

    public string Open(string player, DateTime now)
    {
        var token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        database.Execute($"DELETE FROM sessions WHERE created < {now - Lifetime}");
        database.Execute($"INSERT INTO sessions (hash, player, created) VALUES ({Hash(token)}, {player}, {now})");
        database.Execute(
            $"""
            DELETE FROM sessions WHERE player = {player} AND hash NOT IN
                (SELECT hash FROM sessions WHERE player = {player} ORDER BY rowid DESC LIMIT {MaxPerPlayer})
            """
        );
        return token;
    }

    /// <summary>Hashes a secret that is already long and random. Passwords need a slow hash: see <see cref="Passwords"/>.</summary>
    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
