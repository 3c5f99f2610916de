namespace ZarnEngine;

/// <summary>
/// The running game: what hosts all scenes and drives one frame after another. One runs per process, so that
/// <see cref="Current"/> serves everybody; tests make a fresh one each. Its services are no scene objects and
/// survive whatever the game destroys.
/// </summary>
public sealed partial class Game : IDisposable
{
    static Game? current;

    readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;

    public Game(GameOptions options)
    {
        if (current is not null)
            throw new InvalidOperationException("A game runs already in this process: dispose it first.");
        current = this;
        Options = options;
        Clock = options.Clock;
        RandomNumbers = new Random(options.Seed);
        Storage = new DataFolder(options.DataFolder);
        Preferences = new Preferences(Storage, "preferences.json");
        Time = new GameTime();
        Calls = new CallLists(this);
        Scenes = new SceneList(this);
        Context = new GameContext(this);
        ScriptWords = new ScriptWords(this);
        SynchronizationContext.SetSynchronizationContext(Context);
        TaskScheduler.UnobservedTaskException += LogUnobserved;
    }

    public static Game Current => current ?? throw new InvalidOperationException("No game runs.");
    public static bool IsRunning => current is not null;

    /// <summary>Repeatable random numbers: the seed comes from the command line.</summary>
    public static Random Random => Current.RandomNumbers;

    public GameOptions Options { get; }
    public GameClock Clock { get; }
    public DataFolder Storage { get; }
    public Preferences Preferences { get; }
    public SceneList Scenes { get; }
    public AssetStore Assets { get; } = new();
    public InputState Input { get; } = new();
    public PhysicsWorld Physics { get; } = new();
    internal NavigationWorld Navigation { get; } = new();
    public DrawingState Drawing { get; } = new();
    public InterfaceState Interface { get; } = new();
    public SoundMixer Sound { get; } = new();
    public SceneFade Fade { get; } = new();
    public Figures Figures { get; } = new();
    public ScriptWords ScriptWords { get; }

    /// <summary>Null when the game runs without one.</summary>
    public IGameWindow? Window { get; set; }
    public OutsideServices Outside { get; } = new();

    internal Random RandomNumbers { get; }
    internal GameTime Time { get; }
    internal CallLists Calls { get; }
    internal RoutineList Routines { get; } = new();
    internal DelayedCallList DelayedCalls { get; } = new();
    internal TweenList Tweens { get; } = new();
    internal GameContext Context { get; }

    /// <summary>The frame and its picture, if there is a window: what the main loop, scripts and benchmarks repeat.</summary>
    public void FrameAndPicture(float seconds)
    {
        Frame(seconds);
        if (DrawsPictures)
            Window?.Draw();
        EndFrame();
    }

    /// <summary>Off while nobody looks: a long script then takes little more time than without a window.</summary>
    public bool DrawsPictures { get; internal set; } = true;

    /// <summary>Set by whoever wants the game to end after this frame.</summary>
    public bool IsQuitRequested { get; private set; }
    public int ExitCode { get; private set; }

    public void Quit(int exitCode = 0)
    {
        IsQuitRequested = true;
        ExitCode = exitCode;
    }

    /// <summary>Disables and destroys everything, in order, and writes what isn't saved yet.</summary>
    public void Dispose()
    {
        if (current != this)
            return;
        try
        {
            Scenes.DestroyAll();
            DestroyWaiting();
            Assets.DestroySettings();
            Preferences.Save();
            Physics.Dispose();
        }
        finally
        {
            // Whoever made the game goes on by itself, whatever happened here.
            TaskScheduler.UnobservedTaskException -= LogUnobserved;
            SynchronizationContext.SetSynchronizationContext(contextBefore);
            current = null;
        }
        Ended?.Invoke();
    }

    /// <summary>After everything of the game is gone: whoever stood outside it can close, too.</summary>
    public event Action? Ended;

    /// <summary>
    /// The system lets go of the application or gives it back, as when its window is minimised: all active components hear of it.
    /// </summary>
    public void TellPause(bool paused)
    {
        foreach (var component in Scenes.FindAll<Component>(includeInactive: false))
            if ((component.State & ComponentState.Created) != 0)
                Guard(component, paused ? static c => c.OnApplicationPause(true) : static c => c.OnApplicationPause(false));
    }

    /// <summary>From an asynchronous method that nobody awaits; comes with the next garbage collection.</summary>
    static void LogUnobserved(object? sender, UnobservedTaskExceptionEventArgs e)
    {
        e.SetObserved();
        Log.Exception(e.Exception.InnerException ?? e.Exception, null);
    }

    /// <summary>An error in one component ends that call only. Tests and scripted play look at the log and fail.</summary>
    internal void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception e)
        {
            Log.Exception(e, component);
        }
    }
}
