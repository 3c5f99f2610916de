namespace ZarnServices;

enum TransactionKind
{
    /// <summary>On disk once it's committed.</summary>
    Lasting,

    /// <summary>As atomic as any other, but a power cut may undo it. For data that nobody would miss.</summary>
    Light,

    /// <summary>Read-only, without any lock. The first write ends it with a <see cref="WriteNeededException"/>.</summary>
    Reading,
}

/// <summary>All or nothing: what isn't committed is rolled back at the end.</summary>
public sealed class Transaction : IDisposable
{
    readonly Database database;
    readonly TransactionKind kind;
    bool hasEnded;

    internal Transaction(Database database, TransactionKind kind)
    {
        this.database = database;
        this.kind = kind;
        if (kind == TransactionKind.Light)
            database.Execute($"PRAGMA synchronous = NORMAL");
        // Lock right away: otherwise, what a function has read could change before it writes.
        if (kind == TransactionKind.Reading)
            database.Execute($"BEGIN");
        else
            database.Execute($"BEGIN IMMEDIATE");
        database.IsReadOnly = kind == TransactionKind.Reading;
    }

    public void Commit()
    {
        database.IsReadOnly = false;
        database.Execute($"COMMIT");
        End();
    }

    public void Dispose()
    {
        if (hasEnded)
            return;
        database.IsReadOnly = false;
        try
        {
            database.Execute($"ROLLBACK");
            End();
        }
        // Don't throw this error: it would hide the one that led here. If the disk is full, SQLite has already rolled back. After other
        // errors, the file is opened again.
        catch (Microsoft.Data.Sqlite.SqliteException e)
        {
            ZarnEngine.Log.Info($"There is nothing to roll back: {e.Message}");
        }
        hasEnded = true;
    }

    void End()
    {
        hasEnded = true;
        if (kind == TransactionKind.Light)
            database.Execute($"PRAGMA synchronous = FULL");
    }
}
