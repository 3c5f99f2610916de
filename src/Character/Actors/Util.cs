using System.Numerics;

namespace ZarnCharacter;

/// <summary>Directions on the ground, as degrees to the right of the world's forward, and smoothing that doesn't depend on the frame
/// rate.</summary>
public static class Util
{
    const float Degrees = 180f / MathF.PI;

    public static Vector3 HorizontalVector(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle / Degrees);
        return new(sin, 0f, cos);
    }

    /// <summary>Negative to the left; 0 for a vector that hardly leads anywhere on the ground.</summary>
    public static float HorizontalAngle(Vector3 way) => way.X * way.X + way.Z * way.Z < 0.01f ? 0f : MathF.Atan2(way.X, way.Z) * Degrees;

    /// <summary>The shortest turn from one angle to another, -180 to 180.</summary>
    public static float AngleBetween(float from, float to)
    {
        var turn = (to - from) % 360f;
        return turn > 180f ? turn - 360f
            : turn <= -180f ? turn + 360f
            : turn;
    }

    /// <summary>The point of a path's segment nearest to another one on the ground, at the path's height there.</summary>
    public static Vector3 FindClosestToPath(Vector3 a, Vector3 b, Vector3 point)
    {
        var (along, way) = ((b - a) with { Y = 0f }, (point - a) with { Y = 0f });
        var length = along.LengthSquared();
        return length < 1e-9f ? a : Vector3.Lerp(a, b, Math.Clamp(Vector3.Dot(way, along) / length, 0f, 1f));
    }

    /// <summary>Degrees into which the view is free: near the last ones first, then anywhere; any at all when there is none.</summary>
    /// <param name="ignored">Whoever looks.</param>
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

    /// <summary>How much of the way is left behind in this frame.</summary>
    static float ShareOfFrame(float speed) => Math.Clamp(1f - MathF.Exp(-2f * speed * Time.Delta), 0f, 1f);
}
