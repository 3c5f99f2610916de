namespace Rigwork.Core;

/// <summary>Where a camera goes that slowly circles a car: further away or nearer, low or high, all round or back and forth.</summary>
/// <param name="obstacles">Layers that nobody looks through.</param>
/// <param name="traffic">Layers of those who drive and walk by.</param>
sealed class WayRound(int obstacles, int traffic)
{
    /// <summary>What is looked at.</summary>
    /// <param name="Distance">Metres from which it is seen best.</param>
    public readonly record struct Subject(Vehicle Car, Vector3 Middle, float Distance);

    /// <param name="Distance">The best one's distance.</param>
    /// <param name="Up">Degrees.</param>
    readonly record struct Ring(float Distance, float Up);

    /// <summary>And how well a car looks from there.</summary>
    static readonly (Ring Ring, float Worth)[] rings =
    [
        (new(1f, 0f), 1f),
        (new(1f, 8f), 0.95f),
        (new(0.7f, 4f), 0.9f),
        (new(0.7f, 14f), 0.8f),
        (new(0.5f, 8f), 0.75f),
        (new(0.5f, 25f), 0.5f),
        (new(0.4f, 45f), 0.3f),
    ];

    /// <summary>Degrees round the car, from behind it.</summary>
    static readonly float[] beginnings = [0f, 45f, -45f, 90f, -90f];
    const float Step = 10f,
        Shortest = 60f; // degrees
    const float BetweenLooks = 0.5f; // s
    const float Ease = 1f; // 1/s

    /// <summary>Metres free around the camera, and around what it looks along.</summary>
    const float Room = 0.5f,
        Sight = 0.4f;

    /// <summary>Trees are solid only in their trunks: metres to those, from where they stand out over cars.</summary>
    const float Crown = 1.3f,
        OverCars = 1.8f;

    /// <summary>Metres above the car's middle where others pass below the camera, and how far away those matter.</summary>
    const float OverTraffic = 1.5f,
        Busy = 30f;
    const float Stands = 0.5f; // m/s

    readonly Collider?[] found = new Collider?[64];
    Ring now,
        wanted;
    float angle,
        turning,
        turnedAt,
        untilLook;
    int side = 1;

    /// <summary>From the best distance to this one the car grows so many times.</summary>
    public float Nearness => 1f / now.Distance;

    /// <summary>False where there is no room at all.</summary>
    public bool Begin(in Subject subject)
    {
        foreach (var beginning in beginnings)
        {
            angle = beginning;
            if (!Choose(subject))
                continue;
            (now, turning, turnedAt, untilLook) = (wanted, 0f, float.NegativeInfinity, BetweenLooks);
            return true;
        }
        return false;
    }

    /// <summary>Turns back before what stands in the way. False when others have come to stand so that there is no room any more.</summary>
    public bool GoOn(in Subject subject, float degreesPerSecond)
    {
        if ((untilLook -= Time.Delta) <= 0f)
        {
            untilLook = BetweenLooks;
            if (!IsFree(subject, wanted, angle + side * Step))
            {
                if (MathF.Abs(angle - turnedAt) >= Shortest && IsFree(subject, wanted, angle - side * Step))
                    side = -side;
                else if (!Choose(subject))
                    return false;
                turnedAt = angle;
            }
        }
        turning = Utility.Lerp(turning, side * degreesPerSecond, Time.Delta * Ease);
        angle += turning * Time.Delta;
        now = new(Utility.Lerp(now.Distance, wanted.Distance, Time.Delta * Ease), Utility.Lerp(now.Up, wanted.Up, Time.Delta * Ease));
        return true;
    }

    public Vector3 Place(in Subject subject) => PlaceOn(subject, now, angle);

    static Vector3 PlaceOn(in Subject subject, Ring ring, float angle) =>
        subject.Middle
        - Vector3.Transform(
            new(0f, 0f, subject.Distance * ring.Distance),
            subject.Car.Transform.Rotation * Rotations.FromEuler(ring.Up, angle, 0f)
        );

    /// <summary>Half a round near the ground is better than a whole one from above.</summary>
    bool Choose(in Subject subject)
    {
        var (best, lowest) = (0f, IsBusy(subject) ? OverTraffic : 0f);
        foreach (var (ring, worth) in rings)
        {
            var height = subject.Distance * ring.Distance * MathF.Sin(ring.Up * (MathF.PI / 180f));
            if (height < lowest || 360f * worth <= best || !IsFree(subject, ring, angle))
                continue;
            var right = FreeTo(subject, ring, 1, 360f);
            var left = FreeTo(subject, ring, -1, 360f - right);
            if (right + left < Shortest || (right + left) * worth <= best)
                continue;
            (best, wanted, side) = ((right + left) * worth, ring, right >= left ? 1 : -1);
        }
        return best > 0f;
    }

    float FreeTo(in Subject subject, Ring ring, int side, float most)
    {
        var free = 0f;
        while (free < most && IsFree(subject, ring, angle + side * (free + Step)))
            free += Step;
        return free;
    }

    /// <summary>One can stand there and see the whole car.</summary>
    bool IsFree(in Subject subject, Ring ring, float angle)
    {
        var (eye, at) = (PlaceOn(subject, ring, angle), subject.Car.Transform);
        var over = eye with { Y = subject.Middle.Y + OverCars };
        if (
            Physics.OverlapSphere(eye, Room, found, obstacles) > 0
            || Physics.OverlapCapsule(over, over with { Y = MathF.Max(eye.Y, over.Y) }, Crown, found, obstacles) > 0
        )
            return false;
        for (var end = -1; end <= 1; end++)
        {
            var line = subject.Middle + at.Forward * (end * 0.8f * subject.Car.Bounds.Extents.Z) - eye;
            if (
                Physics.SphereCast(eye, Sight, Vector3.Normalize(line), out var hit, line.Length(), obstacles)
                && !Passes(hit.Body)
                && !hit.Transform.IsChildOf(at)
            )
                return false;
        }
        return true;
    }

    bool IsBusy(in Subject subject)
    {
        foreach (var one in found.AsSpan(0, Physics.OverlapSphere(subject.Middle, Busy, found, traffic)))
            if (Passes(one!.Body) && !one.Transform.IsChildOf(subject.Car.Transform))
                return true;
        return false;
    }

    /// <summary>It is gone at once, as traffic is.</summary>
    static bool Passes(RigidBody? body) => body && (body.IsKinematic || body.Velocity.LengthSquared() > Stands * Stands);
}
