using System.Numerics;

namespace ZarnTrials;

/// <summary>On a car that drives along z: what it feels when it touches the other one.</summary>
sealed class TouchMeter : Component
{
    /// <summary>Seconds within which whatever happens is the touch's, and until a new start counts.</summary>
    const float Lasts = 1f,
        Settles = 3f;

    [Authored]
    public Component Other = null!;

    [Runtime]
    float pause,
        since = float.MaxValue,
        speedBefore,
        heightBefore,
        width;

    [Runtime]
    Vector3 velocityBefore;

    public int Touches { get; private set; }

    /// <summary>The worst of all touches: m/s in one step, km/h, metres off the road, metres into the other car, degrees a
    /// second.</summary>
    public float Kick { get; private set; }
    public float SpeedLost { get; private set; }
    public float Lift { get; private set; }
    public float Overlap { get; private set; }
    public float Yaw { get; private set; }

    public string Report =>
        $"{Touches} touches: at most {Kick:0.00} m/s in a step, {SpeedLost:0.0} km/h lost, {Yaw:0}°/s, "
        + $"{Lift:0.00} m off the road, {Overlap:0.00} m into each other";

    public static float WidthOf(Component car) => 2f * car.GetComponent<CarModel>()!.BodyBounds.Extents.X;

    public void Pause() => (pause, since) = (Settles, float.MaxValue);

    protected override void OnCollisionEnter(Collision collision)
    {
        if (pause > 0f || collision.OtherObject != Other.SceneObject)
            return;
        if (since > Lasts)
        {
            Touches++;
            (speedBefore, heightBefore) = (velocityBefore.Z, Transform.Position.Y);
        }
        since = 0f;
    }

    protected override void OnPhysicsStep()
    {
        var body = GetComponent<RigidBody>()!;
        pause -= Time.Delta;
        since += Time.Delta;
        if (since <= Lasts)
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
