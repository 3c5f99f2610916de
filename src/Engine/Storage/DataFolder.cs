namespace ZarnEngine;

/// <summary>The one folder that the game writes to. Paths are relative to it; one that climbs out of it throws.</summary>
public sealed class DataFolder
{
    public DataFolder(string root)
    {
        Root = Path.GetFullPath(root);
        Directory.CreateDirectory(Root);
    }

    public string Root { get; }

    /// <summary>Where the system expects a user's data.</summary>
    public static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "zarn");

    public string PathOf(string relative)
    {
        var full = Path.GetFullPath(Path.Combine(Root, relative));
        if (full != Root && !full.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException($"\"{relative}\" lies outside the data folder.");
        return full;
    }

    public bool Exists(string relative) => File.Exists(PathOf(relative));
    public byte[]? Read(string relative) => Exists(relative) ? File.ReadAllBytes(PathOf(relative)) : null;
    public string? ReadText(string relative) => Exists(relative) ? File.ReadAllText(PathOf(relative)) : null;
    public void Delete(string relative) => File.Delete(PathOf(relative));

    /// <summary>Written aside, flushed and moved over the old file: a crash leaves the old or the new content, whole.</summary>
    public void Write(string relative, ReadOnlySpan<byte> content)
    {
        var path = PathOf(relative);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var aside = path + ".new";
        using (var file = File.Create(aside))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(aside, path, overwrite: true);
    }

    /// <summary>
    /// Moves a file that can't be read out of the way of the next one; answers in words where it is now. Earlier ones stay.
    /// </summary>
    public string KeepAside(string relative)
    {
        try
        {
            var number = 1;
            while (Exists($"{relative}.unreadable{number}")) number++;
            File.Move(PathOf(relative), PathOf($"{relative}.unreadable{number}"));
            return $"the file is kept as {relative}.unreadable{number}";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return $"the file can't be moved: {e.Message}"; }
    }

    public void WriteText(string relative, string content) => Write(relative, System.Text.Encoding.UTF8.GetBytes(content));
}
