using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Helpers for horizontal directions and frame-rate-independent smoothing. Angles are in degrees to the right of the world's forward axis.
/// </summary>
public static class Util
{
    const float Degrees = 180f / MathF.PI;

    public static Vector3 HorizontalVector(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle / Degrees);
        return new(sin, 0f, cos);
    }

    /// <summary>
    /// Returns the horizontal direction of a vector, from -180 to 180 degrees, or 0 if the vector is almost vertical or too short.
    /// </summary>
    public static float HorizontalAngle(Vector3 direction) =>
        direction.X * direction.X + direction.Z * direction.Z < 0.01f ? 0f : MathF.Atan2(direction.X, direction.Z) * Degrees;

    /// <summary>Returns the shortest turn from one angle to another, from -180 to 180.</summary>
    public static float AngleBetween(float from, float to)
    {
        var turn = (to - from) % 360f;
        return turn switch
        {
            > 180f => turn - 360f,
            <= -180f => turn + 360f,
            _ => turn,
        };
    }

    /// <summary>Returns the point on the segment from a to b that is horizontally closest to a given point.</summary>
    public static Vector3 FindClosestToPath(Vector3 a, Vector3 b, Vector3 point)
    {
        var (along, offset) = ((b - a) with { Y = 0f }, (point - a) with { Y = 0f });
        var length = along.LengthSquared();
        return length < 1e-9f ? a : Vector3.Lerp(a, b, Math.Clamp(Vector3.Dot(offset, along) / length, 0f, 1f));
    }

    /// <summary>
    /// Returns a random direction, in degrees, in which the view is unobstructed. The first half of the tries stays close to the last
    /// direction. If all tries fail, the result may be obstructed.
    /// </summary>
    /// <param name="ignored">The character that looks. Its own colliders don't block the view.</param>
    public static float RandomUnobstructedAngle(SceneObject ignored, Vector3 eyes, float last, float field, float distance, int tries)
    {
        for (var left = tries; left > 0; left--)
        {
            var angle = left > tries / 2 ? last + (Game.Random.NextSingle() - 0.5f) * field : Game.Random.NextSingle() * 360f;
            if (
                !Physics.Raycast(eyes, HorizontalVector(angle), out var hit, distance, AIUtil.Geometry)
                || hit.Collider.Transform.IsChildOf(ignored.Transform)
            )
                return angle;
        }
        return Game.Random.NextSingle() * 360f;
    }

    public static void Lerp(ref float value, float target, float speed) => value += (target - value) * ShareOfFrame(speed);

    public static void Lerp(ref Vector3 value, Vector3 target, float speed) => value += (target - value) * ShareOfFrame(speed);

    /// <summary>Share of the remaining difference that is covered in this frame.</summary>
    static float ShareOfFrame(float speed) => Math.Clamp(1f - MathF.Exp(-2f * speed * Time.Delta), 0f, 1f);
}
