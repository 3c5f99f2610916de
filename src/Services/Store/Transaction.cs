namespace ZarnServices;

enum TransactionKind
{
    /// <summary>On the disk when it is committed.</summary>
    Lasting,

    /// <summary>As whole as any, but a power cut may take it back: for what nobody would miss.</summary>
    Light,

    /// <summary>Holds up nobody, and waits for nobody; the first write ends it by a <see cref="WriteNeededException"/>.</summary>
    Reading,
}

/// <summary>All or nothing: what isn't committed when it ends is undone.</summary>
public sealed class Transaction : IDisposable
{
    readonly Database database;
    readonly TransactionKind kind;
    bool isOver;

    internal Transaction(Database database, TransactionKind kind)
    {
        (this.database, this.kind) = (database, kind);
        if (kind == TransactionKind.Light)
            database.Execute($"PRAGMA synchronous = NORMAL");
        // The lock at once, or what a function reads could change before it writes.
        if (kind == TransactionKind.Reading)
            database.Execute($"BEGIN");
        else
            database.Execute($"BEGIN IMMEDIATE");
        database.IsOnlyRead = kind == TransactionKind.Reading;
    }

    public void Commit()
    {
        database.IsOnlyRead = false;
        database.Execute($"COMMIT");
        End();
    }

    public void Dispose()
    {
        if (isOver)
            return;
        database.IsOnlyRead = false;
        try
        {
            database.Execute($"ROLLBACK");
            End();
        }
        // The error that led here counts. After a full disk, nothing is left to undo; else the file is opened anew.
        catch (Microsoft.Data.Sqlite.SqliteException e)
        {
            ZarnEngine.Log.Info($"Nothing is undone: {e.Message}");
        }
        isOver = true;
    }

    void End()
    {
        isOver = true;
        if (kind == TransactionKind.Light)
            database.Execute($"PRAGMA synchronous = FULL");
    }
}
