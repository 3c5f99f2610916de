using System.Numerics;
using Rigwork.Core;

namespace WorldTests;

/// <summary>One car on vast, flat ground, driven with the keyboard.</summary>
sealed class DrivingGame : TestGame
{
    const float StepSeconds = 1f / 50f;

    public DrivingGame(CarDesign design, bool isRaceOn = true, Ground ground = Ground.Asphalt)
        : base(frameSeconds: StepSeconds)
    {
        VehicleContent.Register(Game);
        Game.Scenes.Register(new("plane", () =>
            {
                var plane = new SceneObject("Ground");
                plane.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -1f, 0f), new(20000f, 2f, 20000f)));
                plane.SetGround(ground);
                Car = CarFactory.Build(design, new(0f, 0.05f, 0f));
            }));
        Game.Scenes.Load("plane");
        Car.raceCountDownCompleted = isRaceOn;
        Seconds(1.5f);
    }

    public Vehicle Car { get; private set; } = null!;
    public float Speed => Car.Stats.currentSpeed;

    public void Hold(params Key[] keys)
    {
        foreach (var key in keys)
            Game.Input.Set(key, true);
    }

    public void Release(params Key[] keys)
    {
        foreach (var key in keys)
            Game.Input.Set(key, false);
    }

    /// <summary>Returns the time until the condition holds, or a negative number if it doesn't within the limit.</summary>
    public float SecondsUntil(Func<bool> isReached, float maxSeconds)
    {
        var frames = -1;
        return Until(
            () =>
            {
                frames++;
                return isReached();
            },
            maxSeconds
        )
            ? frames * StepSeconds
            : -1f;
    }
}
