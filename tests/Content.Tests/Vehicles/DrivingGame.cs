using System.Numerics;
using Rigwork.Core;
using ZarnContent;
using ZarnEngine;

namespace ContentTests;

/// <summary>
/// A car on an endless plane, driven by keys and without a window. At the end no error may have been logged.
/// </summary>
sealed class DrivingGame : IDisposable
{
    const float FrameSeconds = 1f / 50f;

    readonly string folder = Directory.CreateTempSubdirectory("driving-test-").FullName;
    readonly List<string> errors = [];

    public DrivingGame(CarDesign design, bool isRaceOn = true)
    {
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        VehicleContent.Register(Game);
        Game.Scenes.Register(new("plane", () =>
        {
            var ground = new SceneObject("Ground");
            ground.AddComponent<BoxCollider>(c => (c.Centre, c.Size) = (new(0f, -1f, 0f), new(20000f, 2f, 20000f)));
            ground.SetGround(Ground.Asphalt);
            Car = CarFactory.Build(design, new(0f, 0.05f, 0f));
        }));
        Vehicle.raceCountDownCompleted = isRaceOn;
        Game.Scenes.Load("plane");
        Seconds(1.5f);
    }

    public Game Game { get; }
    public Vehicle Car { get; private set; } = null!;
    public float Speed => Car.Stats.currentSpeed;

    public void Hold(params Key[] keys) { foreach (var key in keys) Game.Input.Set(key, true); }
    public void Release(params Key[] keys) { foreach (var key in keys) Game.Input.Set(key, false); }

    public void Seconds(float seconds)
    {
        for (var i = 0; i < seconds / FrameSeconds; i++) Frame();
    }

    /// <summary>Seconds that it took; negative when it didn't come to it.</summary>
    public float Until(Func<bool> isReached, float longest)
    {
        for (var time = 0f; time < longest; time += FrameSeconds)
        {
            if (isReached()) return time;
            Frame();
        }
        return -1f;
    }

    public void Dispose()
    {
        Game.Dispose();
        Log.Written -= Note;
        Directory.Delete(folder, recursive: true);
        Assert.Empty(errors);
    }

    void Frame()
    {
        Game.Frame(FrameSeconds);
        Game.EndFrame();
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) errors.Add(entry.Text);
    }
}
