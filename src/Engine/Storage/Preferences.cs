using System.Text.Json;

namespace ZarnEngine;

/// <summary>Numbers and texts kept on this device. What was never set reads 0 or "".</summary>
public sealed class Preferences
{
    const double SaveDelaySeconds = 0.5;

    readonly DataFolder folder;
    readonly string file;
    readonly Dictionary<string, JsonElement> values = [];
    readonly Lock writing = new();
    bool isChanged;
    double saveDue = double.NaN;
    int version, writtenVersion;

    public Preferences(DataFolder folder, string file)
    {
        this.folder = folder;
        this.file = file;
        Read();
    }

    public int GetInt(string key, int absent = 0) => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number
        ? v.TryGetInt32(out var i) ? i : (int)v.GetDouble() : absent;
    public float GetFloat(string key, float absent = 0f) => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number
        ? v.GetSingle() : absent;
    public string GetString(string key, string absent = "") => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.String
        ? v.GetString()! : absent;
    public bool HasKey(string key) => values.ContainsKey(key);

    public void SetInt(string key, int value) => Set(key, JsonSerializer.SerializeToElement(value));
    public void SetFloat(string key, float value) => Set(key, JsonSerializer.SerializeToElement(value));
    public void SetString(string key, string value) => Set(key, JsonSerializer.SerializeToElement(value));
    public void DeleteKey(string key) => isChanged |= values.Remove(key);

    public void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    /// <summary>
    /// Waits for the disk, so rather leave it to the game: it saves soon after a change, beside the frame, and when it
    /// ends. Does nothing when nothing has changed.
    /// </summary>
    public void Save()
    {
        if (!isChanged && version == writtenVersion) return;
        var (content, number) = Snapshot();
        Write(content, number);
    }

    /// <summary>Called each frame with the real time.</summary>
    internal void SaveSoon(double now)
    {
        if (!isChanged) return;
        if (double.IsNaN(saveDue)) saveDue = now + SaveDelaySeconds;
        if (now >= saveDue) SaveBehind();
    }

    /// <summary>On its own, because what it hands to the other thread would be allocated each frame.</summary>
    void SaveBehind()
    {
        var (content, number) = Snapshot();
        Task.Run(() => Write(content, number));
    }

    (byte[] Content, int Version) Snapshot()
    {
        (isChanged, saveDue) = (false, double.NaN);
        return (JsonSerializer.SerializeToUtf8Bytes(values), ++version);
    }

    void Write(byte[] content, int number)
    {
        lock (writing)
        {
            if (number <= writtenVersion) return;
            try
            {
                folder.Write(file, content);
                writtenVersion = number;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The preferences can't be written: {e.Message}");
            }
        }
    }

    void Set(string key, JsonElement value)
    {
        values[key] = value;
        isChanged = true;
    }

    void Read()
    {
        try
        {
            if (folder.Read(file) is not { } bytes) return;
            var found = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(bytes) ?? throw new JsonException("it holds nothing");
            foreach (var (key, value) in found) values[key] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be read ({e.Message}); {folder.KeepAside(file)}. The game starts with new ones.");
        }
    }
}
