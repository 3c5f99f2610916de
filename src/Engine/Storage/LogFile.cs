using System.Globalization;

namespace ZarnEngine;

/// <summary>Writes the log of one run into a file of its own; the files of the last runs are kept.</summary>
public sealed class LogFile : IDisposable
{
    const string Folder = "logs";
    const int KeptFiles = 10;
    /// <summary>An error in each frame must not fill the disk.</summary>
    const long LongestFile = 10_000_000;
    const int LinesOfReport = 200;

    readonly Lock gate = new();
    readonly Queue<string> latest = [];
    readonly GameClock clock;
    readonly StreamWriter writer = StreamWriter.Null;
    bool isFull, isClosed;

    public LogFile(DataFolder folder, GameClock clock, string header)
    {
        this.clock = clock;
        Log.Written += Write;
        try
        {
            Directory.CreateDirectory(folder.PathOf(Folder));
            var stream = Create(folder, clock.LocalNow.ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture));
            Path = stream.Name;
            writer = new StreamWriter(stream) { AutoFlush = true };
            writer.WriteLine(header);
            RemoveOld(folder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            isFull = true;
            Log.Warning($"This run has no log file: {e.Message}");
        }
    }

    /// <summary>Empty when none can be written: the game runs all the same.</summary>
    public string Path { get; } = "";
    public int ErrorCount { get; private set; }

    /// <summary>The end of the log, for a crash report.</summary>
    public string[] LatestLines()
    {
        lock (gate) return [.. latest];
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (gate)
        {
            isClosed = true;
            try { writer.Dispose(); }
            catch (IOException) { } // The disk is full.
        }
    }

    void Write(LogEntry entry)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{clock.LocalNow:HH:mm:ss.fff} {entry.Level,-7} {entry.Text}");
        lock (gate)
        {
            if (entry.Level == LogLevel.Error) ErrorCount++;
            latest.Enqueue(line);
            if (latest.Count > LinesOfReport) latest.Dequeue();
            if (isFull || isClosed) return;
            try
            {
                writer.WriteLine(line);
                isFull = writer.BaseStream.Length > LongestFile;
                if (isFull) writer.WriteLine("The log is full: no more is written.");
            }
            catch (IOException) { isFull = true; } // A full disk must not end the game.
        }
    }

    /// <summary>Two games may start in the same second.</summary>
    static FileStream Create(DataFolder folder, string name)
    {
        for (var number = 1; ; number++)
        {
            var path = folder.PathOf(System.IO.Path.Combine(Folder, number == 1 ? $"{name}.log" : $"{name}_{number}.log"));
            try { return new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.Read); }
            catch (IOException) when (File.Exists(path)) { }
        }
    }

    static void RemoveOld(DataFolder folder)
    {
        var files = Directory.GetFiles(folder.PathOf(Folder), "*.log");
        Array.Sort(files, StringComparer.Ordinal);
        foreach (var file in files.AsSpan(0, Math.Max(files.Length - KeptFiles, 0)))
        {
            try { File.Delete(file); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // Another game may still write it.
        }
    }
}
