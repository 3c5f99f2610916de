using System.Numerics;

namespace TrialsTests;

/// <summary>The test scene "wheels".</summary>
sealed class WheelsGame : TestGame
{
    const float Step = 0.02f;

    public WheelsGame()
        : base(frameSeconds: Step)
    {
        Game.Scenes.Register(WheelsScene.Definition);
        Game.Scenes.Load(WheelsScene.Definition.Name);
        Car = SceneObject.FindFirst<BareCar>()!;
        EngineObject.DestroyNow(Car.GetComponent<BareCarDriver>()); // The tests do the driving.
    }

    public BareCar Car { get; }
    public Vector3 Place => Car.Body.Position;

    public void Run(float seconds, Action? each = null)
    {
        for (var i = 0; i < (int)MathF.Round(seconds / Step); i++)
        {
            Frame();
            each?.Invoke();
        }
    }

    /// <summary>Tilts the whole ground, with the car standing on it.</summary>
    public void Tilt(float degrees)
    {
        var slope = Rotations.FromEuler(degrees, 0f, 0f);
        SceneObject.Find("Ground")!.Transform.Rotation = slope;
        Car.Transform.SetPositionAndRotation(Vector3.Zero, slope);
    }
}
