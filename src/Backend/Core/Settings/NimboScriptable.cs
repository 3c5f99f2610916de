namespace Nimbo;

/// <summary>Settings of the backend layer, defined by the content. Each type is loaded once, from its own path, and never saved.</summary>
public abstract class NimboScriptable : DataAsset
{
    /// <summary>Path of the asset in the content.</summary>
    public abstract string ResourcePath { get; }

    public static Dictionary<Type, NimboScriptable> Scribtables
    {
        get => BackendRun.Current.Settings;
        set => BackendRun.Current.Settings = value;
    }

    /// <summary>Throws if the content has no such asset. The next call tries again.</summary>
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

    /// <summary>Called once, after the asset has been loaded.</summary>
    protected virtual void Initialize() { }
}
