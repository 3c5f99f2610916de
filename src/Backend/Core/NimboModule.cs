namespace Nimbo;

/// <summary>
/// Base class of the modules, one for each area of the backend: sign-in, profile, items. Modules access each other only through
/// <see cref="Get"/>, on the main thread.
/// </summary>
public abstract class NimboModule
{
    public readonly string CoroutineRunnerTitle;
    CoroutineRunner? runner;

    protected NimboModule()
    {
        CoroutineRunnerTitle = "[NimboCorotineRunner]";
        Init();
    }

    /// <summary>The modules created so far, in the order in which their constructors finished.</summary>
    public static Dictionary<Type, NimboModule> Modules
    {
        get => BackendRun.Current.Modules;
        set => BackendRun.Current.Modules = value;
    }

    /// <summary>
    /// Returns the module, creating it on first use. Its constructor may get other modules, but circular dependencies aren't allowed.
    /// </summary>
    public static T Get<T>()
        where T : NimboModule, new()
    {
        if (Modules.TryGetValue(typeof(T), out var found))
            return (T)found;
        var made = new T();
        Modules.Add(typeof(T), made);
        return made;
    }

    /// <summary>Object that runs the module's coroutines. It survives scene loads, and is created again if it was destroyed.</summary>
    public virtual ICoroutineRunner CoroutineRunner
    {
        get
        {
            if (runner == null)
            {
                var host = new SceneObject(CoroutineRunnerTitle);
                Game.Current.Scenes.KeepAcrossLoads(host);
                runner = host.AddComponent<CoroutineRunner>();
            }
            return runner!;
        }
    }

    /// <summary>
    /// Called by the constructor. Modules override it to get their executor, settings and other modules, and to subscribe to events.
    /// </summary>
    protected virtual void Init() { }

    /// <summary>Called by sign-in, so that the module exists and listens before the login event.</summary>
    public virtual void Bind() { }

    /// <summary>Clears everything that belongs to the player.</summary>
    protected virtual void OnLogout() { }

    /// <summary>Clears the player's data in all modules, even if one of them fails.</summary>
    public void LogoutProcces()
    {
        foreach (var module in Modules.Values.ToArray())
        {
            try
            {
                module.OnLogout();
            }
            catch (Exception e)
            {
                Log.Exception(e, null);
            }
        }
    }
}
