using ZarnEngine;

namespace ZarnServices;

/// <summary>Moderators, who can ban players and delete their messages. Their IDs are in a file beside the database, one per line.</summary>
static class Moderators
{
    const string FileName = "moderators.txt";

    /// <summary>Called whenever the database is opened. There is no other way to become a moderator.</summary>
    public static void Appoint(Database database, string folder)
    {
        string[] ids = [];
        try
        {
            var path = Path.Combine(folder, FileName);
            if (File.Exists(path))
                ids = [.. File.ReadAllLines(path).Select(line => line.Trim()).Where(line => line.Length > 0)];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{FileName} can't be read, so there are no moderators: {e.Message}");
        }
        var before = database.Query($"SELECT id FROM players WHERE is_moderator = 1", row => row.GetString(0));
        foreach (var id in before.Except(ids))
            database.Execute($"UPDATE players SET is_moderator = 0 WHERE id = {id}");
        foreach (var id in ids.Except(before))
            database.Execute($"UPDATE players SET is_moderator = 1 WHERE id = {id}");
    }
}
