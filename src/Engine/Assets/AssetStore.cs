namespace ZarnEngine;

/// <summary>
/// Finds assets by resource path ("Settings/Cars"), by address, or by label. The content registers a function for each asset, which creates
/// it when it's first loaded.
/// </summary>
public sealed partial class AssetStore
{
    readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);

    public void Register(string path, Func<object> make, params string[] labels) => entries[path] = new(make, labels);

    public bool Exists(string path) => entries.ContainsKey(path);

    /// <summary>Returns the path of an asset, or null if it isn't from this store.</summary>
    public string? AddressOf(object asset) => entries.FirstOrDefault(entry => entry.Value.Holds(asset)).Key;

    /// <summary>
    /// Loads an asset at once. Returns null if the path is unknown. If the asset can't be created or has the wrong type, logs an error and
    /// returns null, too.
    /// </summary>
    public T? Load<T>(string path)
        where T : class
    {
        if (!entries.TryGetValue(path, out var entry))
            return null;
        var found = entry.Get(path);
        if (found is T asset)
            return asset;
        if (found is not null)
            Log.Error($"The asset \"{path}\" is no {typeof(T).Name}.");
        return null;
    }

    /// <summary>Loads all assets with the label at once, sorted by path.</summary>
    public IReadOnlyList<T> LoadLabel<T>(string label)
        where T : class =>
        [
            .. entries
                .Where(e => e.Value.Labels.Contains(label))
                .Select(e => e.Key)
                .Order(StringComparer.Ordinal)
                .Select(Load<T>)
                .OfType<T>(),
        ];

    /// <summary>Completes in a later frame, without a result if the asset is missing.</summary>
    public AssetRequest<T> LoadAsync<T>(string path)
        where T : class
    {
        var request = new AssetRequest<T>(path);
        Game.Current.Context.RunNextFrame(() => request.Complete(Load<T>(path)));
        return request;
    }

    public AssetRequest<IReadOnlyList<T>> LoadLabelAsync<T>(string label)
        where T : class
    {
        var request = new AssetRequest<IReadOnlyList<T>>(label);
        Game.Current.Context.RunNextFrame(() =>
        {
            var found = new List<T>();
            foreach (var (path, entry) in entries)
                if (entry.Labels.Contains(label) && Load<T>(path) is { } asset)
                    found.Add(asset);
            request.Complete(found.Count > 0 ? found : null);
        });
        return request;
    }

    /// <summary>Creates the asset again, and copies the result into the existing object, so that references to it stay valid.</summary>
    public void Reload(string path)
    {
        if (entries.TryGetValue(path, out var entry))
            entry.Reload(path);
        else
            Log.Warning($"There is no asset \"{path}\" to reload.");
    }

    /// <summary>Lets the garbage collector take unused assets, which are created again when needed. Settings are always kept.</summary>
    public void ReleaseUnused()
    {
        foreach (var entry in entries.Values)
            entry.Release();
    }

    /// <summary>Marks all settings as destroyed when the game ends, in case other code still refers to them.</summary>
    internal void DestroySettings()
    {
        foreach (var entry in entries.Values)
            entry.DestroySettings();
    }

    sealed class Entry(Func<object> make, string[] labels)
    {
        object? asset;
        WeakReference? released;
        public readonly string[] Labels = labels;

        public bool Holds(object one) => ReferenceEquals(asset ?? released?.Target, one);

        public object? Get(string path)
        {
            asset ??= released?.Target;
            released = null;
            if (asset is not null and not EngineObject { IsDestroyed: true })
                return asset;
            asset = Make(path);
            (asset as DataAsset)?.OnLoaded();
            return asset;
        }

        public void Reload(string path)
        {
            if (Get(path) is not { } held || Make(path) is not { } fresh)
                return;
            new ObjectCopier().CopyFields(fresh, held);
            (held as DataAsset)?.OnLoaded();
        }

        public void Release()
        {
            if (asset is null or DataAsset)
                return;
            released = new WeakReference(asset);
            asset = null;
        }

        public void DestroySettings()
        {
            if (asset is DataAsset settings)
                settings.MarkDestroyed();
        }

        object? Make(string path)
        {
            try
            {
                return make();
            }
            catch (Exception e)
            {
                Log.Error($"The asset \"{path}\" can't be made: {e}");
                return null;
            }
        }
    }
}
