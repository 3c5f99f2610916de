using System.Numerics;

namespace ZarnStudios;

/// <summary>Shows the jump of an escape from the side for a moment, the first half second in slow motion.</summary>
public sealed class JumpShot : MissionTrigger
{
    const float Seconds = 1.5f;
    const float SlowSeconds = 0.5f;
    const float SlowScale = 0.55f;

    /// <summary>Minimum speed on the ramp, in m/s. A slower car doesn't make the jump.</summary>
    const float MinSpeed = 12f;

    /// <summary>
    /// Depth of the camera. It makes the shot draw over the player's own camera, but under the shots at the end of a mission.
    /// </summary>
    const float Depth = 8.5f;

    const float FieldOfView = 40f;

    /// <summary>Lateral distance of the camera from the gap, in meters.</summary>
    const float SideDistance = 20f;

    /// <summary>Height of the camera above the ground, in meters.</summary>
    const float Above = 5f;

    [Authored]
    public SceneObject view = null!;

    [Runtime]
    float seconds = float.PositiveInfinity;

    protected override bool IsForDrivers => true;

    /// <param name="gate">Object with the trigger on the ramp.</param>
    public static void Add(SceneObject gate, CityJump jump)
    {
        var view = new SceneObject("Leap", gate.Transform);
        var from = jump.At(JumpRamps.Length + jump.Gap * 0.6f) + StreetNet.LeftOf(jump.Direction) * SideDistance;
        view.Transform.Position = new(from.X, CityLand.Level(jump.Foot) + Above, from.Y);
        view.AddComponent<Camera>(static c => (c.Far, c.Depth, c.FieldOfView) = (1500f, Depth, FieldOfView));
        view.SetActive(false);
        gate.AddComponent<JumpShot>(j => j.view = view);
    }

    protected override void OnPlayerEntered()
    {
        if (float.IsFinite(seconds) || Chase.Car?.Rigidbody is not { } body || body.Velocity.Length() < MinSpeed)
            return;
        seconds = 0f;
        Look();
        view.SetActive(true);
        Time.Scale = SlowScale;
    }

    protected override void OnLateFrame()
    {
        // Don't continue the shot while the game is paused.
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
