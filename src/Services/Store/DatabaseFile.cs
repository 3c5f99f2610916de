using Microsoft.Data.Sqlite;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Where the database lies, its copy of the day, and what becomes of a file that can't be used.</summary>
sealed class DatabaseFile(string folder)
{
    const string Name = "backend.db";

    /// <summary>What the database keeps beside its file while it is open belongs to it.</summary>
    static readonly string[] Parts = ["", "-wal", "-shm"];

    // What the database reports.
    const int IsBusy = 5,
        IsReadOnly = 8,
        HasFailed = 10,
        IsCorrupt = 11,
        IsFull = 13,
        CantOpen = 14,
        IsNoDatabase = 26;

    public string Folder { get; } = folder;
    public string Path { get; } = System.IO.Path.Combine(folder, Name);
    string CopyPath => Path + ".copy";

    /// <summary>Without a copy nobody has played here yet.</summary>
    public bool IsLost => new FileInfo(Path) is not { Exists: true, Length: > 0 } && File.Exists(CopyPath);

    /// <summary>Or its copy does.</summary>
    public bool KnowsDevices =>
        File.Exists(Path) && Database.KnowsDevices(Path) || File.Exists(CopyPath) && Database.KnowsDevices(CopyPath);

    /// <summary>On the service's thread, between two calls.</summary>
    public void Copy(Database database, DateTime now)
    {
        var aside = $"{CopyPath}.new{Environment.ProcessId}";
        try
        {
            File.Delete(aside);
            database.CopyTo(aside);
            File.SetLastWriteTimeUtc(aside, now);
            File.Move(aside, CopyPath, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException or UnusableFileException)
        {
            Log.Warning($"The players' data can't be copied; the last copy stays: {e.Message}");
            try
            {
                File.Delete(aside);
            }
            catch (Exception again) when (again is IOException or UnauthorizedAccessException) { }
        }
    }

    public bool HasCopyOf(DateTime day) => File.Exists(CopyPath) && File.GetLastWriteTimeUtc(CopyPath).Date == day.Date;

    /// <summary>Nothing is deleted: a file that was put aside may be mended one day.</summary>
    public void Replace(bool withCopy)
    {
        KeepAside(Path);
        if (withCopy)
            File.Copy(CopyPath, Path);
        else
            KeepAside(CopyPath);
    }

    static void KeepAside(string path)
    {
        var number = 1;
        while (Parts.Any(part => File.Exists($"{path}.unreadable{number}{part}")))
            number++;
        foreach (var part in Parts)
            if (File.Exists(path + part))
                File.Move(path + part, $"{path}.unreadable{number}{part}");
    }

    /// <summary>Null when it isn't the file that is to blame.</summary>
    public ServiceDamage? Explain(Exception error) =>
        Reason(error) is not { } found ? null : new(Path, found.Reason, found.IsLasting, found.IsLasting ? DayOfCopy : null);

    /// <summary>Null without a copy that would do better than the file itself.</summary>
    DateTime? DayOfCopy =>
        new FileInfo(CopyPath) is { Exists: true, Length: > 0 } copy && Database.CanServe(CopyPath) ? copy.LastWriteTimeUtc : null;

    public static (string Reason, bool IsLasting)? Reason(Exception error) =>
        error switch
        {
            UnusableFileException => (error.Message, true),
            SqliteException { SqliteErrorCode: IsCorrupt or IsNoDatabase } => (UnusableFileException.Damaged, true),
            SqliteException { SqliteErrorCode: IsFull } => ("The disk is full.", false),
            SqliteException { SqliteErrorCode: IsReadOnly or CantOpen } or UnauthorizedAccessException => (
                "The game may not read or write there.",
                false
            ),
            SqliteException { SqliteErrorCode: HasFailed } => ("The disk is full or broken.", false),
            SqliteException { SqliteErrorCode: IsBusy } => ("Another program uses the file.", false),
            IOException => (error.Message, false),
            _ => null,
        };
}
