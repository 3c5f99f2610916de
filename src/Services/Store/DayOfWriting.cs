using Nimbo;

namespace ZarnServices;

/// <summary>What the service writes down in a day for players on other machines: a file that grows without end fills the disk.</summary>
sealed class DayOfWriting(Database database, DateTime now)
{
    /// <summary>About ten evenings of everything that the game offers.</summary>
    const long MostOfPlayer = 20_000_000;

    /// <summary>
    /// What an address with however many players may write. Beyond the first only those are refused who have written more than a little
    /// themselves, beyond the second all: an address may make new players without end.
    /// </summary>
    const long MuchOfAddress = 100_000_000,
        MostOfAddress = 10 * MuchOfAddress,
        LittleOfPlayer = 1_000_000;

    /// <summary>About what a row takes by itself.</summary>
    const int CharactersOfRow = 100;

    /// <param name="player">Empty while somebody signs in, which is never refused: it leaves next to nothing behind.</param>
    /// <param name="origin">The address from which he calls.</param>
    /// <param name="characters">How many were sent and will be kept.</param>
    public void Count(string player, string origin, long rows, int characters)
    {
        database.Execute($"DELETE FROM written WHERE begun NOT BETWEEN {now.AddDays(-1)} AND {now}");
        var written = rows * CharactersOfRow + characters;
        var ofAddress = Add(origin, written);
        if (player.Length == 0)
            return;
        var ofPlayer = Add(player, written);
        if (ofPlayer > MostOfPlayer || ofAddress > MostOfAddress || ofAddress > MuchOfAddress && ofPlayer > LittleOfPlayer)
            throw Refusal.Noted("The service has written down enough for you today. Come back tomorrow.", ErrorCode.ACTION_BLOCKED);
    }

    long Add(string who, long written) =>
        database.Number(
            $"""
            INSERT INTO written (who, begun, characters) VALUES ({who}, {now}, {written})
            ON CONFLICT DO UPDATE SET characters = characters + excluded.characters RETURNING characters
            """
        );
}
