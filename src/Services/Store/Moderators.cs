using ZarnEngine;

namespace ZarnServices;

/// <summary>Moderators, who can ban players and delete their messages. Their IDs are in a file beside the database, one per line.</summary>
sealed class Moderators(string folder)
{
    const string FileName = "moderators.txt";
    static readonly TimeSpan CheckInterval = TimeSpan.FromMinutes(1);

    readonly string path = Path.Combine(folder, FileName);
    DateTime checkedAt;

    /// <summary>Date of the file when it was last read. Null if it has never been read, or couldn't be.</summary>
    DateTime? readVersion;

    /// <summary>Reads the file if it has changed. There is no other way to become a moderator.</summary>
    public void Update(Database database, DateTime now)
    {
        // The absolute difference also ends a wait that began while the clock was ahead.
        if ((now - checkedAt).Duration() < CheckInterval)
            return;
        checkedAt = now;
        string[] ids = [];
        try
        {
            // A missing file has a date, too, in the year 1601.
            var version = File.GetLastWriteTimeUtc(path);
            if (version == readVersion)
                return;
            if (File.Exists(path))
                ids = [.. File.ReadAllLines(path).Select(line => line.Trim()).Where(line => line.Length > 0)];
            readVersion = version;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            readVersion = null;
            Log.Warning($"{FileName} can't be read, so there are no moderators: {e.Message}");
        }
        Appoint(database, ids);
    }

    static void Appoint(Database database, string[] ids)
    {
        var before = database.Query($"SELECT id FROM players WHERE is_moderator = 1", row => row.GetString(0));
        foreach (var id in before.Except(ids))
            database.Execute($"UPDATE players SET is_moderator = 0 WHERE id = {id}");
        foreach (var id in ids.Except(before))
            database.Execute($"UPDATE players SET is_moderator = 1 WHERE id = {id}");
    }
}
