using System.Text.Json;

namespace ZarnEngine;

/// <summary>
/// Numbers and texts stored on this device. A key that was never set reads as 0 or "". Only changed keys are written, to preserve what
/// another instance of the game may have written.
/// </summary>
public sealed class Preferences
{
    const double SaveDelaySeconds = 0.5;

    readonly DataFolder folder;
    readonly string file;
    readonly Dictionary<string, JsonElement> values = [];

    /// <summary>Changes since the last write; null marks a deleted key.</summary>
    readonly Dictionary<string, JsonElement?> changes = [];

    /// <summary>Guards both dictionaries. Only the main thread changes the values, so it reads them without the lock.</summary>
    readonly Lock dataLock = new();

    readonly Lock writeLock = new();
    bool isDue;
    double saveDue = double.NaN;

    public Preferences(DataFolder folder, string file)
    {
        this.folder = folder;
        this.file = file;
        Read();
    }

    public int GetInt(string key, int fallback = 0)
    {
        if (values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number)
            return v.TryGetInt32(out var i) ? i : (int)v.GetDouble();
        return fallback;
    }

    public float GetFloat(string key, float fallback = 0f) =>
        values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number ? v.GetSingle() : fallback;

    public string GetString(string key, string fallback = "") =>
        values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.String ? v.GetString()! : fallback;

    public bool HasKey(string key) => values.ContainsKey(key);

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetFloat(string key, float value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetString(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void DeleteKey(string key)
    {
        if (!values.ContainsKey(key))
            return;
        lock (dataLock)
        {
            values.Remove(key);
            changes[key] = null;
        }
        isDue = true;
    }

    /// <summary>
    /// Writes the changes, if there are any, and blocks until they are on disk. Usually this isn't needed: the game saves in the background
    /// soon after a change, and when it ends.
    /// </summary>
    public void Save() => Write();

    /// <summary>Called every frame with the real time.</summary>
    internal void SaveSoon(double now)
    {
        if (!isDue)
            return;
        if (double.IsNaN(saveDue))
            saveDue = now + SaveDelaySeconds;
        if (now < saveDue)
            return;
        isDue = false;
        saveDue = double.NaN;
        Task.Run(Write);
    }

    void Write()
    {
        lock (writeLock)
        {
            KeyValuePair<string, JsonElement?>[] due;
            lock (dataLock)
            {
                due = [.. changes];
                changes.Clear();
            }
            if (due.Length == 0)
                return;
            try
            {
                using var held = folder.Lock();
                var content = ParseOrReplace();
                foreach (var (key, value) in due)
                {
                    if (value is { } set)
                        content[key] = set;
                    else
                        content.Remove(key);
                }
                folder.Write(file, JsonSerializer.SerializeToUtf8Bytes(content));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // Keep the changes for the next attempt, unless newer values have replaced them.
                lock (dataLock)
                    foreach (var (key, value) in due)
                        changes.TryAdd(key, value);
                Log.Error($"The preferences can't be written: {e.Message}");
            }
        }
    }

    void Set(string key, JsonElement value)
    {
        lock (dataLock)
        {
            values[key] = value;
            changes[key] = value;
        }
        isDue = true;
    }

    /// <summary>
    /// Reads the current file. If it was damaged after the game started, it is replaced with the values known to this game.
    /// </summary>
    Dictionary<string, JsonElement> ParseOrReplace()
    {
        try
        {
            return Parse() ?? [];
        }
        catch (JsonException e)
        {
            Log.Error($"The preferences file was damaged while the game was running ({e.Message}); {folder.SetAside(file)}.");
            lock (dataLock)
                return new(values);
        }
    }

    /// <summary>
    /// Returns null if there is no file. Reads it as text, which replaces damaged characters, and drops values with half a character (the
    /// escape sequence of an emoji, for example). Otherwise, each use of such a value would fail.
    /// </summary>
    Dictionary<string, JsonElement>? Parse()
    {
        if (folder.ReadText(file) is not { } text)
            return null;
        var content = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text) ?? throw new JsonException("it's empty");
        return content.Where(static one => CanWrite(one.Value)).ToDictionary();
    }

    static bool CanWrite(JsonElement value)
    {
        try
        {
            JsonSerializer.SerializeToUtf8Bytes(value);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    void Read()
    {
        try
        {
            foreach (var (key, value) in Parse() ?? [])
                values[key] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be read ({e.Message}); {folder.SetAside(file)}. The game starts with new ones.");
        }
    }
}
