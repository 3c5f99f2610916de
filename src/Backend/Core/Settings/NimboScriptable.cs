namespace Nimbo;

/// <summary>Authored settings of the layer. Each kind is loaded once, from its own path, and never written by the program.</summary>
public abstract class NimboScriptable : DataAsset
{
    /// <summary>Where the content keeps this asset.</summary>
    public abstract string ResourcePath { get; }

    public static Dictionary<Type, NimboScriptable> Scribtables
    {
        get => BackendRun.Current.Settings;
        set => BackendRun.Current.Settings = value;
    }

    /// <summary>Throws when the content has no such asset; the next request tries again.</summary>
    public static T Get<T>()
        where T : NimboScriptable, new()
    {
        if (Scribtables.TryGetValue(typeof(T), out var found))
            return (T)found;
        var asset = new T().Load<T>();
        asset.Initialize();
        Scribtables.Add(typeof(T), asset);
        return asset;
    }

    protected virtual T Load<T>()
        where T : NimboScriptable =>
        Game.Current.Assets.Load<T>(ResourcePath)
        ?? throw new InvalidOperationException($"The settings asset \"{ResourcePath}\" ({typeof(T).Name}) is missing.");

    /// <summary>Once, on the loaded asset.</summary>
    protected virtual void Initialize() { }
}
