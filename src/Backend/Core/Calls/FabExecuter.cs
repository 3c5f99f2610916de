namespace Nimbo;

/// <summary>Creates the requests of one area of the backend. There is one executor of each type, without state between calls.</summary>
public abstract class FabExecuter
{
    protected FabExecuter() => Init();

    public static List<FabExecuter> Modules
    {
        get => BackendRun.Current.Executers;
        set => BackendRun.Current.Executers = value;
    }

    public static T Get<T>()
        where T : FabExecuter, new()
    {
        foreach (var one in Modules)
            if (one.GetType() == typeof(T))
                return (T)one;
        var made = new T();
        Modules.Add(made);
        return made;
    }

    protected virtual void Init() { }
}
