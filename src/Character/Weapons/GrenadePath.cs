using System.Numerics;

namespace ZarnCharacter;

/// <summary>How a grenade flies: the preview, those who think and the grenade itself count alike.</summary>
public static class GrenadePath
{
    /// <summary>m/s at which it lies still.</summary>
    const float Resting = 0.1f;

    /// <summary>It is stopped this far before what it meets, metres.</summary>
    const float Skin = 0.02f;

    /// <summary>Highest throw, as the tangent of its angle.</summary>
    const float Steepest = 1f;

    /// <summary>Share of the greatest speed with which somebody throws who needn't throw far, at least.</summary>
    const float LeastEffort = 0.35f;

    /// <summary>Where it leaves the hand of somebody who throws this way.</summary>
    /// <param name="angle">Degrees of the world.</param>
    public static Vector3 Origin(CharacterMotor motor, float angle)
    {
        var origin = motor.IsInLowCover || motor.IsCrouching ? motor.Grenade.CrouchOrigin : motor.Grenade.StandingOrigin;
        if (motor.IsThrowingLeft)
            origin.X = -origin.X;
        return motor.Transform.Position + Vector3.Transform(origin, Rotations.FromEuler(0f, angle, 0f));
    }

    /// <summary>Fills the points of the flight, one each step, until it ends or meets something; answers their number.</summary>
    /// <param name="step">Seconds.</param>
    public static int Calculate(Span<Vector3> points, Vector3 origin, Vector3 target, float maxVelocity, float gravity, float step) =>
        Follow(points, origin, LaunchVelocity(origin, target, maxVelocity, gravity), gravity, step);

    /// <summary>The same for a throw that is known.</summary>
    public static int Follow(Span<Vector3> points, Vector3 origin, Vector3 velocity, float gravity, float step)
    {
        if (points.Length == 0)
            return 0;
        points[0] = origin;
        for (var i = 1; i < points.Length; i++)
        {
            if (velocity.Length() <= Resting)
                return i;
            var place = points[i - 1];
            var hasMet = Advance(ref place, ref velocity, gravity, step, bounciness: 0f, out _);
            points[i] = place;
            if (hasMet)
                return i + 1;
        }
        return points.Length;
    }

    /// <summary>One piece of the flight; true when it has met something, from which it bounces.</summary>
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
        var way = (velocity + fall / 2f) * seconds;
        var distance = way.Length();
        if (distance < 1e-6f || !Physics.Raycast(position, way, out hit, distance + Skin, AIUtil.Geometry))
        {
            hit = default;
            position += way;
            velocity += fall;
            return false;
        }
        position = hit.Point + hit.Normal * Skin;
        velocity = Vector3.Reflect(velocity + fall * (hit.Distance / distance), hit.Normal) * bounciness;
        return true;
    }

    /// <summary>Flat where that reaches, never steeper than 45°, and as fast as it takes.</summary>
    static Vector3 LaunchVelocity(Vector3 origin, Vector3 target, float maxVelocity, float gravity)
    {
        var way = target - origin;
        var flat = way with { Y = 0f };
        var distance = flat.Length();
        if (distance < 0.05f)
            return new(0f, MathF.Min(0f, way.Y), 0f);
        flat /= distance;
        // The least speed at 45° that gets there; whoever throws near throws softly, and flatter.
        var rise = distance * Steepest - way.Y;
        var speed = rise > 0f ? MathF.Sqrt(gravity * distance * distance * (1f + Steepest * Steepest) / (2f * rise)) : maxVelocity;
        speed = Math.Clamp(speed, maxVelocity * LeastEffort, maxVelocity);
        var tangent = MathF.Min(TangentFor(speed, distance, way.Y, gravity), Steepest);
        var ahead = speed / MathF.Sqrt(1f + tangent * tangent);
        return flat * ahead + new Vector3(0f, ahead * tangent, 0f);
    }

    /// <summary>The tangent of the lower of the two angles that hit; 45° when none does.</summary>
    static float TangentFor(float speed, float distance, float height, float gravity)
    {
        var (square, pull) = (speed * speed, gravity * distance);
        var root = square * square - gravity * (gravity * distance * distance + 2f * height * square);
        return root < 0f ? Steepest : (square - MathF.Sqrt(root)) / pull;
    }
}
