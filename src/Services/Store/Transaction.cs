namespace ZarnServices;

/// <summary>All or nothing: what isn't committed when it ends is undone.</summary>
public sealed class Transaction : IDisposable
{
    readonly Database database;
    bool isOver;

    internal Transaction(Database database)
    {
        this.database = database;
        database.Execute($"BEGIN IMMEDIATE");
    }

    public void Commit()
    {
        database.Execute($"COMMIT");
        isOver = true;
    }

    public void Dispose()
    {
        if (isOver) return;
        isOver = true;
        try { database.Execute($"ROLLBACK"); }
        // The error that led here counts. After a full disk, nothing is left to undo; else the file is opened anew.
        catch (Microsoft.Data.Sqlite.SqliteException e) { ZarnEngine.Log.Info($"Nothing is undone: {e.Message}"); }
    }
}
