using System.Security.Cryptography;
using System.Text;

namespace ZarnServices;

/// <summary>Who is signed in where. A token is shown once, to its client.</summary>
sealed class Sessions(Database database)
{
    static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    /// <summary>How many of a player's games are kept: those that he has started last.</summary>
    const int Most = 10;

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
                (SELECT hash FROM sessions WHERE player = {player} ORDER BY created DESC, rowid DESC LIMIT {Most})
            """
        );
        return token;
    }

    /// <summary>For secrets that are long and random already; passwords need more.</summary>
    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
