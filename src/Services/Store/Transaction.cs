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
        if (!isOver) database.Execute($"ROLLBACK");
        isOver = true;
    }
}
