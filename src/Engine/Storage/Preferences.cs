using System.Text.Json;

namespace ZarnEngine;

/// <summary>
/// Numbers and texts kept on this device. What was never set reads 0 or "". Only what has changed is written, onto what
/// another game may have written meanwhile.
/// </summary>
public sealed class Preferences
{
    const double SaveDelaySeconds = 0.5;

    readonly DataFolder folder;
    readonly string file;
    readonly Dictionary<string, JsonElement> values = [];

    /// <summary>Since the last write; null is a deleted key.</summary>
    readonly Dictionary<string, JsonElement?> changes = [];

    /// <summary>Around both lists; only the game's own thread changes the values, so it reads them without.</summary>
    readonly Lock gate = new();
    readonly Lock writing = new();
    bool isDue;
    double saveDue = double.NaN;

    public Preferences(DataFolder folder, string file)
    {
        this.folder = folder;
        this.file = file;
        Read();
    }

    public int GetInt(string key, int absent = 0) =>
        values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number
            ? v.TryGetInt32(out var i)
                ? i
                : (int)v.GetDouble()
            : absent;

    public float GetFloat(string key, float absent = 0f) =>
        values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number ? v.GetSingle() : absent;

    public string GetString(string key, string absent = "") =>
        values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.String ? v.GetString()! : absent;

    public bool HasKey(string key) => values.ContainsKey(key);

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetFloat(string key, float value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void SetString(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));

    public void DeleteKey(string key)
    {
        if (!values.ContainsKey(key))
            return;
        lock (gate)
        {
            values.Remove(key);
            changes[key] = null;
        }
        isDue = true;
    }

    /// <summary>
    /// Waits for the disk, so rather leave it to the game: it saves soon after a change, beside the frame, and when it
    /// ends. Does nothing when nothing has changed.
    /// </summary>
    public void Save() => Write();

    /// <summary>Called each frame with the real time.</summary>
    internal void SaveSoon(double now)
    {
        if (!isDue)
            return;
        if (double.IsNaN(saveDue))
            saveDue = now + SaveDelaySeconds;
        if (now < saveDue)
            return;
        (isDue, saveDue) = (false, double.NaN);
        Task.Run(Write);
    }

    void Write()
    {
        lock (writing)
        {
            KeyValuePair<string, JsonElement?>[] due;
            lock (gate)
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
                // They go out with the next change, unless that has replaced them.
                lock (gate)
                    foreach (var (key, value) in due)
                        changes.TryAdd(key, value);
                Log.Error($"The preferences can't be written: {e.Message}");
            }
        }
    }

    void Set(string key, JsonElement value)
    {
        lock (gate)
        {
            values[key] = value;
            changes[key] = value;
        }
        isDue = true;
    }

    /// <summary>A file that was damaged since the start is made anew of all that this game knows.</summary>
    Dictionary<string, JsonElement> ParseOrReplace()
    {
        try
        {
            return Parse() ?? [];
        }
        catch (JsonException e)
        {
            Log.Error($"The preferences were damaged meanwhile ({e.Message}); {folder.KeepAside(file)}.");
            lock (gate)
                return new(values);
        }
    }

    /// <summary>Null without a file.</summary>
    Dictionary<string, JsonElement>? Parse() =>
        folder.Read(file) is { } bytes
            ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(bytes) ?? throw new JsonException("it holds nothing")
            : null;

    void Read()
    {
        try
        {
            foreach (var (key, value) in Parse() ?? [])
                values[key] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be read ({e.Message}); {folder.KeepAside(file)}. The game starts with new ones.");
        }
    }
}
