namespace Rigwork.AI;

/// <summary>
/// A police car that chases its target along the way he took, round walls, and backs out where it is blocked. It is a body on
/// four bare wheels, without a vehicle's simulation.
/// </summary>
public sealed partial class SimpleAICar : Component
{
    /// <summary>What the rays advise: −1..1, positive to the right, and how much of the way to the target still counts.</summary>
    public record struct AvoidInfo(float steer, float targetWeight);

    /// <summary>Below this weight of the target a car that stands is blocked.</summary>
    const float BlockedWeight = 0.2f,
        BlockedKmh = 5f;

    /// <summary>km/h over the limit from which it brakes.</summary>
    const float Tolerance = 5f;

    /// <summary>Metres behind its target in which it comes down to his speed.</summary>
    const float ClosingIn = 25f;

    /// <summary>Who hardly moves, m/s, is driven up to so near, metres.</summary>
    const float StandingVelocity = 3f,
        StoppingDistance = 7f;

    /// <summary>How much faster than he it drives where he has been, for each metre that it is behind.</summary>
    const float HastePerMetre = 0.006f;

    /// <summary>m/s, also where he stood; and from which on he drives.</summary>
    const float LeastVelocity = 11f,
        StartVelocity = 2f;
    const float ManoeuvreKmh = 25f,
        TurnAwaySeconds = 1.6f;

    /// <summary>Metres to where he has driven: there the way is free, whatever stands beside it.</summary>
    const float OnTrack = 9f;

    /// <summary>Where it looks while it draws level, metres and seconds ahead of him; and m/s for each metre that it is behind.</summary>
    const float LevelSight = 6f,
        LevelSightSeconds = 0.4f,
        LevelRate = 0.9f;

    public WheelCollider? frontLeft,
        frontRight,
        rearLeft,
        rearRight;
    public Transform? frontLeftMesh,
        frontRightMesh,
        rearLeftMesh,
        rearRightMesh;
    public Transform? target;

    /// <summary>Degrees at rest, and those it nears at speed.</summary>
    public float maxSteerAngle = 45f,
        minSteerAtTopSpeed = 12f;

    /// <summary>0..1: how far the one becomes the other.</summary>
    public float steerSpeedFalloff = 0.9f;

    /// <summary>N·m on each rear wheel.</summary>
    public float motorPower = 3500f,
        brakePower = 5000f;
    public float maxSpeedKmh = 200f;

    /// <summary>Metres to its target that it keeps while he drives.</summary>
    public float keptDistance = 13f;

    /// <summary>Its greatest speed where the chased car has been, in times that car's.</summary>
    public float mostHaste = 1.12f;

    /// <summary>And at least, to come nearer than it has driven behind him so far.</summary>
    public float leastHaste = 1f;

    /// <summary>Metres to the right of where he has driven: several don't queue then.</summary>
    public float besideTrack;

    /// <summary>Metres to the right of its target at which it drives level with him, once it is near; 0 stays behind.</summary>
    public float levelAside;

    /// <summary>And so many metres ahead of him.</summary>
    public float levelAhead;

    /// <summary>m/s to a place on its way, which it only passes; 0 while it follows somebody.</summary>
    public float pace;

    /// <summary>Where the three rays start, and which way they look.</summary>
    public Transform? raycastOrigin;
    public float rayDistance = 12f,
        raySideOffset = 1.5f;

    /// <summary>Degrees that the side rays look outwards.</summary>
    public float rayAngle = 25f;
    public int wallMask = Layers.All;

    /// <summary>N for each m/s.</summary>
    public float downforce = 120f;
    public Vector3 centerOfMass = new(0f, -0.6f, 0f);

    /// <summary>Seconds blocked before it reverses, and of reversing.</summary>
    public float waitTimer = 2f,
        reverseTimer = 2f;

    [Runtime]
    RigidBody? rb;

    [Runtime]
    AvoidInfo avoidInfo;

    [Runtime]
    bool waitOnce;

    [Runtime]
    float tmpWaitTimer,
        tmpReverseTimer;

    [Runtime]
    float turnAwayTimer,
        turnSide;

    [Runtime]
    readonly Trail trail = new();

    [Runtime]
    Transform? followed;

    protected override void OnCreated()
    {
        rb = GetComponent<RigidBody>();
        if (rb)
            rb.CentreOfMass = centerOfMass;
    }

    /// <summary>In the physics step, so that it drives alike at any frame rate.</summary>
    protected override void OnPhysicsStep()
    {
        if (!rb || !frontLeft || !frontRight || !rearLeft || !rearRight)
            return;
        if (!target)
        {
            rearLeft.MotorTorque = rearRight.MotorTorque = 0f;
            frontLeft.BrakeTorque = frontRight.BrakeTorque = rearLeft.BrakeTorque = rearRight.BrakeTorque = brakePower;
            return;
        }
        var velocity = rb.Velocity.Length();
        var kmh = velocity * 3.6f;
        rb.AddForce(Transform.Up * (-downforce * velocity));

        if (!ReferenceEquals(target, followed))
            trail.Forget();
        followed = target;
        trail.Follow(target.Position, Time.Delta);
        var way = Transform.InverseTransformPoint(trail.Ahead(Transform.Position, velocity));
        way.X += besideTrack;
        if (IsDrawingLevel)
            way = Transform.InverseTransformPoint(target.TransformPoint(new(levelAside, 0f, LevelSight + velocity * LevelSightSeconds)));
        // Who is behind it can't be reached straight on: it turns round at full lock.
        var aside = way.Z < 0f ? MathF.CopySign(1f, way.X) : Utility.Limit(way.X / MathF.Max(way.Length(), 0.01f), -1f, 1f);
        avoidInfo = kmh > ManoeuvreKmh && trail.Aside(Transform.Position) < OnTrack ? new(0f, 1f) : ComputeAvoidanceAdvanced();
        var slow = maxSpeedKmh <= 0f ? 0f : Utility.Clamp01(Utility.Clamp01(kmh / maxSpeedKmh) * steerSpeedFalloff);
        var limit = Utility.LerpUnclamped(maxSteerAngle, minSteerAtTopSpeed, slow);

        var isReversing = IsBackingOut(kmh);
        var steer =
            isReversing ? -turnSide
            : turnAwayTimer > 0f ? turnSide
            : avoidInfo.steer + aside * avoidInfo.targetWeight;
        turnAwayTimer -= Time.Delta;
        var fastest = isReversing || turnAwayTimer > 0f ? ManoeuvreKmh : MathF.Min(maxSpeedKmh, 3.6f * Reasonable());
        frontLeft.SteerAngle = frontRight.SteerAngle = Utility.Limit(steer * limit, -limit, limit);
        var drive =
            kmh >= fastest ? 0f
            : isReversing ? -1f
            : 1f;
        rearLeft.MotorTorque = drive * MathF.Min(motorPower, Traction(rearLeft, velocity));
        rearRight.MotorTorque = drive * MathF.Min(motorPower, Traction(rearRight, velocity));
        rearLeft.BrakeTorque = rearRight.BrakeTorque = kmh > fastest + Tolerance ? brakePower : 0f;
        frontLeft.BrakeTorque = frontRight.BrakeTorque = rearLeft.BrakeTorque;
    }

    /// <summary>Puts it back on its target's track, as fast as he was there. False where he hasn't come that far.</summary>
    /// <param name="metres">Along the track, behind him.</param>
    public bool Rejoin(float metres)
    {
        const float above = 0.15f;
        if (!rb || !trail.TryBehind(metres, out var place, out var velocity))
            return false;
        var way = Vector3.Normalize(velocity with { Y = 0f });
        if (!float.IsFinite(way.X))
            return false;
        Transform.SetPositionAndRotation(place + above * Vector3.UnitY, Rotations.Look(way));
        (rb.Velocity, rb.AngularVelocity) = (velocity, default);
        (waitOnce, tmpWaitTimer, turnAwayTimer) = (false, 0f, 0f);
        return true;
    }

    bool IsDrawingLevel => levelAside != 0f && Vector3.Distance(target!.Position, Transform.Position) < ClosingIn;

    /// <summary>m/s: as fast as the target went there, faster to catch up, and as slow as he is just behind him.</summary>
    float Reasonable()
    {
        if (pace > 0f)
            return pace;
        var distance = Vector3.Distance(target!.Position, Transform.Position);
        // As far as he is ahead, also when that is behind.
        if (IsDrawingLevel)
            return MathF.Max(
                trail.TargetVelocity + (Vector3.Dot(target.Position - Transform.Position, target.Forward) + levelAhead) * LevelRate,
                0f
            );
        // Who wants to draw level doesn't stay behind at his pace.
        var haste = levelAside != 0f ? mostHaste : Utility.Limit(1f + (distance - ClosingIn) * HastePerMetre, leastHaste, mostHaste);
        var fastest = trail.Fastest(haste, LeastVelocity);
        var kept = trail.TargetVelocity < StandingVelocity ? MathF.Min(StoppingDistance, keptDistance) : keptDistance;
        return distance > ClosingIn ? fastest : MathF.Min(fastest, trail.TargetVelocity + (distance - kept) * 0.5f);
    }

    /// <summary>N·m that the wheel's tyre can hold; none while it spins.</summary>
    static float Traction(WheelCollider wheel, float velocity) =>
        MathF.Abs(wheel.Rpm) * (MathF.Tau / 60f) * wheel.Radius > velocity * 1.2f + 2f
            ? 0f
            : 0.95f
                * wheel.SprungMass
                * Physics.Gravity.Length()
                * wheel.Radius
                * wheel.ForwardFriction.ExtremumValue
                * wheel.ForwardFriction.Stiffness;

    /// <summary>Blocked for a while it reverses, then leaves to one side, the next time to the other.</summary>
    bool IsBackingOut(float kmh)
    {
        if (!waitOnce)
        {
            var isBlocked = kmh < BlockedKmh && (avoidInfo.targetWeight < BlockedWeight || trail.TargetVelocity > StartVelocity);
            tmpWaitTimer = isBlocked ? tmpWaitTimer + Time.Delta : 0f;
            if (tmpWaitTimer <= waitTimer)
                return false;
            (tmpWaitTimer, waitOnce, turnSide) = (0f, true, turnSide > 0f ? -1f : 1f);
        }
        tmpReverseTimer += Time.Delta;
        if (tmpReverseTimer <= reverseTimer)
            return true;
        (tmpReverseTimer, waitOnce, turnAwayTimer) = (0f, false, TurnAwaySeconds);
        return false;
    }

    AvoidInfo ComputeAvoidanceAdvanced()
    {
        if (!raycastOrigin)
            return new(0f, 1f);
        var (origin, up, right) = (raycastOrigin.Position, raycastOrigin.Up, raycastOrigin.Right);
        var steer = 0f;
        var closest = Closeness(origin, raycastOrigin.Forward, out var wall);
        if (closest > 0f)
        {
            // Along the wall, to the side it leads to.
            var along = Vector3.Cross(wall, Vector3.UnitY);
            steer = (Vector3.Dot(along, right) > 0f ? 1.2f : -1.2f) * closest;
        }
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var outwards = Quaternion.CreateFromAxisAngle(up, side * rayAngle * (MathF.PI / 180f));
            var closeness = Closeness(origin + right * (side * raySideOffset), Vector3.Transform(raycastOrigin.Forward, outwards), out _);
            steer -= side * closeness;
            closest = MathF.Max(closest, closeness);
        }
        var weight = Utility.Clamp01(1f - 1.2f * closest);
        if (closest > 0.7f)
            (steer, weight) = (steer * 1.5f, 0.1f);
        return new(Utility.Limit(steer, -1f, 1f), weight);
    }

    float Closeness(Vector3 origin, Vector3 direction, out Vector3 wall)
    {
        var isHit = Physics.Raycast(origin, direction, out var hit, rayDistance, wallMask);
        wall = hit.Normal;
        return isHit ? 1f - hit.Distance / rayDistance : 0f;
    }

    protected override void OnLateFrame()
    {
        Show(frontLeft, frontLeftMesh);
        Show(frontRight, frontRightMesh);
        Show(rearLeft, rearLeftMesh);
        Show(rearRight, rearRightMesh);

        static void Show(WheelCollider? wheel, Transform? mesh)
        {
            if (!wheel || !mesh)
                return;
            wheel.GetWorldPose(out var position, out var rotation);
            mesh.SetPositionAndRotation(position, rotation);
        }
    }
}
