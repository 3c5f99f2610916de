using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Blends from the visible pose into a new motion. It stores the offset and speed of each bone and lets them decay. This allows it to
/// restart at any time, even in the middle of another fade.
/// </summary>
[Runtime]
sealed class PoseFade(SkeletonShape shape)
{
    /// <summary>Maximum initial speed of a bone, in radians per second. Higher speeds come from jumps, not from movements.</summary>
    const float MaxTurnSpeed = 9f;

    /// <summary>Maximum initial speed of the hips, in m/s.</summary>
    const float MaxHipSpeed = 3f;

    struct Turn
    {
        public Vector3 Axis;
        public Curve Decay;
    }

    readonly Turn[] turns = new Turn[shape.Count];
    readonly float[] face = new float[BlendShape.FaceCount];
    readonly Curve[] place = new Curve[3];
    float length;
    float passed;

    public bool Runs => passed < length;

    /// <param name="next">Current pose of the new motion.</param>
    /// <param name="seen">Pose of the last frame.</param>
    /// <param name="before">Pose of the frame before the last.</param>
    public void Begin(Pose next, Pose seen, Pose before, float frameSeconds, float seconds)
    {
        length = seconds;
        passed = 0f;
        for (var i = 0; i < turns.Length; i++)
        {
            var back = Quaternion.Conjugate(next.Rotations[i]);
            var (axis, angle) = AxisOf(seen.Rotations[i] * back);
            var (axisBefore, angleBefore) = AxisOf(before.Rotations[i] * back);
            var speed = frameSeconds > 0f ? (angle - angleBefore * Vector3.Dot(axis, axisBefore)) / frameSeconds : 0f;
            turns[i] = new() { Axis = axis, Decay = new(angle, Math.Clamp(speed, -MaxTurnSpeed, MaxTurnSpeed), seconds) };
        }
        var (off, offBefore) = (seen.Place - next.Place, before.Place - next.Place);
        var rate = frameSeconds > 0f ? 1f / frameSeconds : 0f;
        for (var i = 0; i < place.Length; i++)
            place[i] = new(off[i], Math.Clamp((off[i] - offBefore[i]) * rate, -MaxHipSpeed, MaxHipSpeed), seconds);
        for (var i = 0; i < face.Length; i++)
            face[i] = seen.Face[i] - next.Face[i];
    }

    public void Pass(float seconds) => passed = MathF.Min(passed + seconds, length);

    public void End() => passed = length;

    /// <summary>Remaining share of the fade, with easing.</summary>
    public float Left
    {
        get
        {
            if (!Runs)
                return 0f;
            var left = 1f - passed / length;
            return left * left * (3f - 2f * left);
        }
    }

    public void ApplyTo(Pose pose)
    {
        for (var i = 0; i < turns.Length; i++)
        {
            var angle = turns[i].Decay.At(passed);
            if (angle != 0f)
                pose.Rotations[i] = Quaternion.CreateFromAxisAngle(turns[i].Axis, angle) * pose.Rotations[i];
        }
        pose.Place += new Vector3(place[0].At(passed), place[1].At(passed), place[2].At(passed));
        var left = Left;
        for (var i = 0; i < face.Length; i++)
            pose.Face[i] += face[i] * left;
    }

    static (Vector3 Axis, float Angle) AxisOf(Quaternion turn)
    {
        if (turn.W < 0f)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var sine = axis.Length();
        return sine < 1e-6f ? (Vector3.UnitX, 0f) : (axis / sine, 2f * MathF.Atan2(sine, turn.W));
    }

    /// <summary>Eases a value to zero, starting at a given speed.</summary>
    readonly struct Curve
    {
        readonly float start;
        readonly float speed;
        readonly float a;
        readonly float b;
        readonly float c;
        readonly float end;

        public Curve(float start, float speed, float seconds)
        {
            // A value that already moves toward zero has to arrive sooner. Otherwise, it would overshoot.
            if (start * speed < 0f)
                seconds = MathF.Min(seconds, -5f * start / speed);
            this.start = start;
            this.speed = speed;
            end = seconds;
            // At the end, the value, its speed and its acceleration are 0. The acceleration is also 0 at the beginning.
            var (s2, s3) = (seconds * seconds, seconds * seconds * seconds);
            if (s3 < 1e-12f)
                return;
            a = -(10f * start + 6f * speed * seconds) / s3;
            b = (15f * start + 8f * speed * seconds) / (s3 * seconds);
            c = -(6f * start + 3f * speed * seconds) / (s3 * s2);
        }

        public float At(float t) => t >= end ? 0f : start + t * (speed + t * t * (a + t * (b + t * c)));
    }
}
