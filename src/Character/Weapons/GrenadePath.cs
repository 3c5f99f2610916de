using System.Numerics;

namespace ZarnCharacter;

/// <summary>Calculates how a grenade flies. The preview, the AI, and the grenade itself all use it.</summary>
public static class GrenadePath
{
    /// <summary>Speed, in m/s, at which a grenade counts as lying still.</summary>
    const float RestSpeed = 0.1f;

    /// <summary>Distance kept from surfaces, in meters.</summary>
    const float Skin = 0.02f;

    /// <summary>Steepest throw, as the tangent of its angle.</summary>
    const float MaxTangent = 1f;

    /// <summary>Minimum speed of a throw, as a share of the maximum.</summary>
    const float MinSpeedShare = 0.35f;

    /// <summary>Returns the point at which a grenade leaves the hand for a throw in this direction.</summary>
    /// <param name="angle">Direction in the world, in degrees.</param>
    public static Vector3 Origin(CharacterMotor motor, float angle)
    {
        var origin = motor.IsInLowCover || motor.IsCrouching ? motor.Grenade.CrouchOrigin : motor.Grenade.StandingOrigin;
        if (motor.IsThrowingLeft)
            origin.X = -origin.X;
        return motor.Transform.Position + Vector3.Transform(origin, Rotations.FromEuler(0f, angle, 0f));
    }

    /// <summary>
    /// Calculates the points of the flight, one per step, until the grenade hits something or the span is full. Returns the number of
    /// points.
    /// </summary>
    /// <param name="step">Time between two points, in seconds.</param>
    public static int Calculate(Span<Vector3> points, Vector3 origin, Vector3 target, float maxVelocity, float gravity, float step) =>
        Follow(points, origin, LaunchVelocity(origin, target, maxVelocity * MinSpeedShare, maxVelocity, gravity), gravity, step);

    /// <summary>
    /// Like <see cref="Calculate"/>, but throws hard and flat if that gets closer to the target. Indoors, a slow throw hits the ceiling or
    /// the wall above a door.
    /// </summary>
    public static int CalculateClear(Span<Vector3> points, Vector3 origin, Vector3 target, float maxVelocity, float gravity, float step)
    {
        var count = Calculate(points, origin, target, maxVelocity, gravity, step);
        Span<Vector3> flat = stackalloc Vector3[points.Length];
        var flatCount = Follow(flat, origin, LaunchVelocity(origin, target, maxVelocity, maxVelocity, gravity), gravity, step);
        if (count == 0 || Vector3.Distance(flat[flatCount - 1], target) >= Vector3.Distance(points[count - 1], target))
            return count;
        flat[..flatCount].CopyTo(points);
        return flatCount;
    }

    /// <summary>Like <see cref="Calculate"/>, but for a known velocity.</summary>
    public static int Follow(Span<Vector3> points, Vector3 origin, Vector3 velocity, float gravity, float step)
    {
        if (points.Length == 0)
            return 0;
        points[0] = origin;
        for (var i = 1; i < points.Length; i++)
        {
            if (velocity.Length() <= RestSpeed)
                return i;
            var position = points[i - 1];
            var hasHit = Advance(ref position, ref velocity, gravity, step, bounciness: 0f, out _);
            points[i] = position;
            if (hasHit)
                return i + 1;
        }
        return points.Length;
    }

    /// <summary>Moves a grenade for a short time. Returns true if it has hit something, in which case it bounces.</summary>
    public static bool Advance(
        ref Vector3 position,
        ref Vector3 velocity,
        float gravity,
        float seconds,
        float bounciness,
        out RaycastHit hit
    )
    {
        var fall = new Vector3(0f, -gravity * seconds, 0f);
        var offset = (velocity + fall / 2f) * seconds;
        var distance = offset.Length();
        if (distance < 1e-6f || !Physics.Raycast(position, offset, out hit, distance + Skin, AIUtil.Geometry))
        {
            hit = default;
            position += offset;
            velocity += fall;
            return false;
        }
        position = hit.Point + hit.Normal * Skin;
        velocity = Vector3.Reflect(velocity + fall * (hit.Distance / distance), hit.Normal) * bounciness;
        return true;
    }

    /// <summary>Returns the velocity of a throw at the target. The throw is as slow as possible, and its angle is 45° at most.</summary>
    static Vector3 LaunchVelocity(Vector3 origin, Vector3 target, float minVelocity, float maxVelocity, float gravity)
    {
        var offset = target - origin;
        var flat = offset with { Y = 0f };
        var distance = flat.Length();
        if (distance < 0.05f)
            return new(0f, MathF.Min(0f, offset.Y), 0f);
        flat /= distance;
        // Speed at which a throw at 45° reaches the target. If it's below the minimum, the throw gets the minimum and a flatter angle.
        var rise = distance * MaxTangent - offset.Y;
        var speed = rise > 0f ? MathF.Sqrt(gravity * distance * distance * (1f + MaxTangent * MaxTangent) / (2f * rise)) : maxVelocity;
        speed = Math.Clamp(speed, minVelocity, maxVelocity);
        var tangent = MathF.Min(TangentFor(speed, distance, offset.Y, gravity), MaxTangent);
        var ahead = speed / MathF.Sqrt(1f + tangent * tangent);
        return flat * ahead + new Vector3(0f, ahead * tangent, 0f);
    }

    /// <summary>Returns the tangent of the lower of the two angles that hit the target, or that of 45° if none does.</summary>
    static float TangentFor(float speed, float distance, float height, float gravity)
    {
        var (square, pull) = (speed * speed, gravity * distance);
        var root = square * square - gravity * (gravity * distance * distance + 2f * height * square);
        return root < 0f ? MaxTangent : (square - MathF.Sqrt(root)) / pull;
    }
}
