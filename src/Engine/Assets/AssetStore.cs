namespace ZarnEngine;

/// <summary>
/// Everything that is found by a name: by resource path ("Settings/Cars") or by address, alone or with a label.
/// The content registers how each is made; it is made once, at the first load.
/// </summary>
public sealed class AssetStore
{
    readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);

    public void Register(string path, Func<object> make, params string[] labels) => entries[path] = new(make, labels);
    public bool Exists(string path) => entries.ContainsKey(path);

    /// <summary>At once; null for an unknown path or another type, which is also logged.</summary>
    public T? Load<T>(string path) where T : class
    {
        if (!entries.TryGetValue(path, out var entry)) return null;
        if (entry.Get(path) is T asset) return asset;
        Log.Error($"The asset \"{path}\" is no {typeof(T).Name}.");
        return null;
    }

    /// <summary>Ready on a later frame; a missing asset ends the request without a result.</summary>
    public AssetRequest<T> LoadAsync<T>(string path) where T : class
    {
        var request = new AssetRequest<T>(path);
        Game.Current.Context.RunNextFrame(() => request.Complete(Load<T>(path)));
        return request;
    }

    public AssetRequest<IReadOnlyList<T>> LoadLabelAsync<T>(string label) where T : class
    {
        var request = new AssetRequest<IReadOnlyList<T>>(label);
        Game.Current.Context.RunNextFrame(() =>
        {
            var found = new List<T>();
            foreach (var (path, entry) in entries)
                if (entry.Labels.Contains(label) && Load<T>(path) is { } asset) found.Add(asset);
            request.Complete(found.Count > 0 ? found : null);
        });
        return request;
    }

    sealed class Entry(Func<object> make, string[] labels)
    {
        object? asset;
        public readonly string[] Labels = labels;

        public object? Get(string path)
        {
            if (asset is not null and not EngineObject { IsDestroyed: true }) return asset;
            try { asset = make(); }
            catch (Exception e) { Log.Error($"The asset \"{path}\" can't be made: {e}"); return null; }
            if (asset is DataAsset data) data.OnLoaded();
            return asset;
        }
    }
}
