using System.Numerics;

namespace ZarnTrials;

/// <summary>Measures how touching another car affects this one. Both drive along the z axis.</summary>
sealed class TouchMeter : Component
{
    /// <summary>Seconds after a touch during which every change counts as its effect.</summary>
    const float TouchSeconds = 1f;

    /// <summary>Seconds after a new start during which touches don't count.</summary>
    const float SettlingSeconds = 3f;

    [Authored]
    public Component Other = null!;

    [Runtime]
    float pause;

    [Runtime]
    float since = float.MaxValue;

    [Runtime]
    float speedBefore;

    [Runtime]
    float heightBefore;

    [Runtime]
    float width;

    [Runtime]
    Vector3 velocityBefore;

    public int Touches { get; private set; }

    /// <summary>Maximum change of velocity in one physics step of a touch, in m/s.</summary>
    public float Kick { get; private set; }

    /// <summary>Maximum loss of speed in a touch, in km/h.</summary>
    public float SpeedLost { get; private set; }

    /// <summary>Maximum rise during a touch, in meters.</summary>
    public float Lift { get; private set; }

    /// <summary>Maximum penetration of the other car, in meters.</summary>
    public float Overlap { get; private set; }

    /// <summary>Maximum yaw rate during a touch, in degrees per second.</summary>
    public float Yaw { get; private set; }

    public string Report =>
        $"{Touches} touches: at most {Kick:0.00} m/s in a step, {SpeedLost:0.0} km/h lost, {Yaw:0}°/s, "
        + $"{Lift:0.00} m off the road, {Overlap:0.00} m into each other";

    public static float WidthOf(Component car) => 2f * car.GetComponent<CarModel>()!.BodyBounds.Extents.X;

    public void Pause() => (pause, since) = (SettlingSeconds, float.MaxValue);

    protected override void OnCollisionEnter(Collision collision)
    {
        if (pause > 0f || collision.OtherObject != Other.SceneObject)
            return;
        if (since > TouchSeconds)
        {
            Touches++;
            speedBefore = velocityBefore.Z;
            heightBefore = Transform.Position.Y;
        }
        since = 0f;
    }

    protected override void OnPhysicsStep()
    {
        var body = GetComponent<RigidBody>()!;
        pause -= Time.Delta;
        since += Time.Delta;
        if (since <= TouchSeconds)
        {
            if (width == 0f)
                width = WidthOf(this);
            Kick = MathF.Max(Kick, Vector3.Distance(body.Velocity, velocityBefore));
            SpeedLost = MathF.Max(SpeedLost, (speedBefore - body.Velocity.Z) * 3.6f);
            Lift = MathF.Max(Lift, body.Position.Y - heightBefore);
            Yaw = MathF.Max(Yaw, MathF.Abs(body.AngularVelocity.Y) * 180f / MathF.PI);
            Overlap = MathF.Max(Overlap, width - MathF.Abs(Other.Transform.Position.X - body.Position.X));
        }
        velocityBefore = body.Velocity;
    }
}
