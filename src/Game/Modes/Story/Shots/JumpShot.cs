using System.Numerics;

namespace ZarnStudios;

/// <summary>The leap of a flight, seen from the side for a moment; half a second of it takes longer.</summary>
public sealed class JumpShot : MissionTrigger
{
    const float Seconds = 1.5f,
        SlowSeconds = 0.5f,
        SlowScale = 0.55f;

    /// <summary>m/s: who creeps up the ramp doesn't fly.</summary>
    const float Flies = 12f;

    /// <summary>Over the player's own camera, under those behind the results.</summary>
    const float Depth = 8.5f,
        FieldOfView = 40f;

    /// <summary>Metres beside the middle of the gap, and over the ground.</summary>
    const float Beside = 20f,
        Above = 5f;

    [Authored]
    public SceneObject view = null!;

    [Runtime]
    float seconds = float.PositiveInfinity;

    protected override bool IsForDrivers => true;

    /// <param name="gate">Notices the player on the ramp.</param>
    public static void Add(SceneObject gate, CityJump jump)
    {
        var view = new SceneObject("Leap", gate.Transform);
        var from = jump.At(JumpRamps.Length + jump.Gap * 0.6f) + StreetNet.LeftOf(jump.Way) * Beside;
        view.Transform.Position = new(from.X, CityLand.Level(jump.Foot) + Above, from.Y);
        view.AddComponent<Camera>(static c => (c.Far, c.Depth, c.FieldOfView) = (1500f, Depth, FieldOfView));
        view.SetActive(false);
        gate.AddComponent<JumpShot>(j => j.view = view);
    }

    protected override void OnPlayerEntered()
    {
        if (float.IsFinite(seconds) || Chase.Car?.Rigidbody is not { } body || body.Velocity.Length() < Flies)
            return;
        seconds = 0f;
        Look();
        view.SetActive(true);
        Time.Scale = SlowScale;
    }

    protected override void OnLateFrame()
    {
        // Whoever has paused the game goes on where he was.
        if (!view.ActiveSelf || Time.Scale <= 0f)
            return;
        var before = seconds;
        seconds += Time.UnscaledDelta;
        Look();
        if (before < SlowSeconds && seconds >= SlowSeconds)
            Time.Scale = 1f;
        if (seconds >= Seconds)
            view.SetActive(false);
    }

    void Look()
    {
        if (Chase.Car is { } car)
            view.Transform.LookAt(car.Transform.Position + Vector3.UnitY);
    }

    protected override void OnDestroyed()
    {
        if (view.ActiveSelf && seconds < SlowSeconds)
            Time.Scale = 1f;
    }
}
