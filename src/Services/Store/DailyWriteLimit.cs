using Nimbo;

namespace ZarnServices;

/// <summary>
/// Limits what the service stores in a day for players on other machines. Otherwise, the database could fill the disk. Updates of existing
/// rows hardly count.
/// </summary>
sealed class DailyWriteLimit(Database database, DateTime now)
{
    /// <summary>Limit for one player, in characters. Enough for about ten evenings with everything that the game offers.</summary>
    const long MaxPerPlayer = 20_000_000;

    /// <summary>
    /// Limit for one address. Beyond it, players who have written more than <see cref="AlwaysAllowedPerPlayer"/> are refused.
    /// </summary>
    const long SoftMaxPerAddress = 100_000_000;

    /// <summary>
    /// If an address exceeds this limit, all its players are refused. Otherwise, it could create more and more players, and each of them
    /// may write <see cref="AlwaysAllowedPerPlayer"/>.
    /// </summary>
    const long MaxPerAddress = 10 * SoftMaxPerAddress;

    /// <summary>Characters that a player may write even if the address has exceeded <see cref="SoftMaxPerAddress"/>.</summary>
    const long AlwaysAllowedPerPlayer = 1_000_000;

    /// <summary>Approximate size of an empty row.</summary>
    const int CharactersPerRow = 100;

    /// <param name="player">Empty during a sign-in, which is never refused: it stores next to nothing.</param>
    /// <param name="origin">Address of the calling machine.</param>
    /// <param name="rows">Number of rows added.</param>
    /// <param name="characters">Number of characters received.</param>
    public void Count(string player, string origin, long rows, int characters)
    {
        if (rows == 0 && characters == 0)
            return;
        database.Execute($"DELETE FROM written WHERE begun NOT BETWEEN {now.AddDays(-1)} AND {now}");
        var written = rows * CharactersPerRow + characters;
        var ofAddress = Add(origin, written);
        if (player.Length == 0)
            return;
        var ofPlayer = Add(player, written);
        if (ofPlayer > MaxPerPlayer || ofAddress > MaxPerAddress || ofAddress > SoftMaxPerAddress && ofPlayer > AlwaysAllowedPerPlayer)
            throw Refusal.Logged("You've reached today's limit. Come back tomorrow.", ErrorCode.ACTION_BLOCKED);
    }

    long Add(string who, long written) =>
        database.Number(
            $"""
            INSERT INTO written (who, begun, characters) VALUES ({who}, {now}, {written})
            ON CONFLICT DO UPDATE SET characters = characters + excluded.characters RETURNING characters
            """
        );
}
