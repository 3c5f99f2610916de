namespace Nimbo;

/// <summary>
/// One area of the backend: sign-in, profile, items. Modules reach each other only through <see cref="Get"/>.
/// Main thread only.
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

    /// <summary>In the order in which their construction ended.</summary>
    public static Dictionary<Type, NimboModule> Modules
    {
        get => BackendRun.Current.Modules;
        set => BackendRun.Current.Modules = value;
    }

    /// <summary>Made at the first request, with all modules that it asks for itself; two must never ask for each other.</summary>
    public static T Get<T>()
        where T : NimboModule, new()
    {
        if (Modules.TryGetValue(typeof(T), out var found))
            return (T)found;
        var made = new T();
        Modules.Add(typeof(T), made);
        return made;
    }

    /// <summary>Runs the module's routines; outlives scene loads and comes anew when something destroyed it.</summary>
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

    /// <summary>Inside construction: fetches executer, settings and other modules, subscribes handlers.</summary>
    protected virtual void Init() { }

    /// <summary>Sign-in calls it so that the module exists, and listens, before the login event.</summary>
    public virtual void Bind() { }

    /// <summary>Drops what belongs to the player.</summary>
    protected virtual void OnLogout() { }

    /// <summary>Tells all modules. One that fails doesn't keep the player's data in the others.</summary>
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
