namespace ZarnEngine;

/// <summary>
/// Everything that is found by a name: by resource path ("Settings/Cars") or by address, alone or with a label.
/// The content registers how each is made; it is made once, at the first load.
/// </summary>
public sealed partial class AssetStore
{
    readonly Dictionary<string, Entry> entries = new(StringComparer.Ordinal);

    public void Register(string path, Func<object> make, params string[] labels) => entries[path] = new(make, labels);

    public bool Exists(string path) => entries.ContainsKey(path);

    /// <summary>Where it stands; null for what was made elsewhere.</summary>
    public string? AddressOf(object asset) => entries.FirstOrDefault(entry => entry.Value.Holds(asset)).Key;

    /// <summary>At once; null for an unknown path or another type, which is also logged.</summary>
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

    /// <summary>All with the label at once, by their paths' order; none gives an empty list.</summary>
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

    /// <summary>Ready on a later frame; a missing asset ends the request without a result.</summary>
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

    /// <summary>Makes it anew and fills the object that everybody holds with the outcome.</summary>
    public void Reload(string path)
    {
        if (entries.TryGetValue(path, out var entry))
            entry.Reload(path);
        else
            Log.Warning($"There is no asset \"{path}\" to load anew.");
    }

    /// <summary>Lets go of what nobody uses any more; settings stay. It is made anew when it is next asked for.</summary>
    public void ReleaseUnused()
    {
        foreach (var entry in entries.Values)
            entry.LetGo();
    }

    /// <summary>The game ends: whoever still holds its settings finds them absent.</summary>
    internal void DestroySettings()
    {
        foreach (var entry in entries.Values)
            entry.DestroySettings();
    }

    sealed class Entry(Func<object> make, string[] labels)
    {
        object? asset;
        WeakReference? letGo;
        public readonly string[] Labels = labels;

        public bool Holds(object one) => ReferenceEquals(asset ?? letGo?.Target, one);

        public object? Get(string path)
        {
            asset ??= letGo?.Target;
            letGo = null;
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

        public void LetGo()
        {
            if (asset is null or DataAsset)
                return;
            (letGo, asset) = (new WeakReference(asset), null);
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
