using System.Text.Json;

namespace ZarnEngine;

/// <summary>Numbers and texts kept on this device. What was never set reads 0 or "".</summary>
public sealed class Preferences
{
    readonly DataFolder folder;
    readonly string file;
    readonly Dictionary<string, JsonElement> values = [];
    bool isChanged;

    public Preferences(DataFolder folder, string file)
    {
        this.folder = folder;
        this.file = file;
        Read();
    }

    public int GetInt(string key, int absent = 0) => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number ? v.TryGetInt32(out var i) ? i : (int)v.GetDouble() : absent;
    public float GetFloat(string key, float absent = 0f) => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.Number ? v.GetSingle() : absent;
    public string GetString(string key, string absent = "") => values.TryGetValue(key, out var v) && v.ValueKind == JsonValueKind.String ? v.GetString()! : absent;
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

    /// <summary>Does nothing when nothing has changed. The game saves when it ends, and after a change within a second.</summary>
    public void Save()
    {
        if (!isChanged) return;
        folder.Write(file, JsonSerializer.SerializeToUtf8Bytes(values));
        isChanged = false;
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
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(bytes)!) values[key] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            var kept = file + ".unreadable";
            File.Copy(folder.PathOf(file), folder.PathOf(kept), overwrite: true);
            Log.Error($"The preferences can't be read ({e.Message}); kept as {kept}, the game starts with new ones.");
        }
    }
}
