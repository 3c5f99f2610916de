using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Signed distance functions of the body below the head. Clothes are built from them, too.</summary>
sealed class BodyForm(Human human)
{
    readonly bool isWoman = human.IsWoman;

    public float Torso(Vector3 p)
    {
        var q = MirrorRight(p);
        float d;
        if (isWoman)
        {
            d = Ellipsoid(p, new(0f, 1.325f, -0.008f), new(0.130f, 0.150f, 0.090f));
            d = Join(d, Ellipsoid(q, new(0.060f, 1.318f, 0.055f), new(0.060f, 0.060f, 0.052f)), 0.035f);
            d = Join(d, Ellipsoid(p, new(0f, 1.135f, -0.004f), new(0.104f, 0.130f, 0.078f)), 0.09f);
            d = Join(d, Ellipsoid(p, new(0f, 0.975f, -0.010f), new(0.156f, 0.112f, 0.104f)), 0.09f);
        }
        else
        {
            d = Ellipsoid(p, new(0f, 1.315f, -0.004f), new(0.162f, 0.165f, 0.108f));
            d = Join(d, Ellipsoid(q, new(0.072f, 1.350f, 0.046f), new(0.086f, 0.062f, 0.054f)), 0.05f);
            d = Join(d, Ellipsoid(p, new(0f, 1.125f, -0.002f), new(0.130f, 0.150f, 0.090f)), 0.09f);
            d = Join(d, Ellipsoid(p, new(0f, 0.975f, -0.008f), new(0.150f, 0.105f, 0.102f)), 0.08f);
        }
        d = Join(
            d,
            Cone(q, new(0.03f, 1.440f, -0.018f), human.Shoulder - new Vector3(0.012f, 0.004f, 0f), 0.048f, isWoman ? 0.036f : 0.044f),
            0.04f
        );
        // The muscle between neck and shoulder.
        return Join(
            d,
            Cone(q, new(0.012f, 1.522f, -0.030f), new(isWoman ? 0.108f : 0.130f, 1.462f, -0.026f), isWoman ? 0.032f : 0.040f, 0.022f),
            0.04f
        );
    }

    public float Neck(Vector3 p) =>
        Cone(p, new(0f, 1.440f, -0.026f), new(0f, 1.600f, -0.004f), isWoman ? 0.042f : 0.055f, isWoman ? 0.038f : 0.050f);

    public float Arm(Vector3 p)
    {
        var q = MirrorRight(p);
        var (shoulder, elbow, wrist) = (human.Shoulder, human.Elbow, human.Wrist);
        var size = isWoman ? 0.80f : 1f;
        var upper = Cone(q, shoulder, elbow, 0.049f * size, 0.041f * size);
        upper = Join(
            upper,
            Ellipsoid(
                q,
                Vector3.Lerp(shoulder, elbow, 0.20f) + new Vector3(0.002f, 0.002f, 0f),
                new Vector3(0.050f, 0.054f, 0.051f) * size
            ),
            0.03f
        );
        var lower = Cone(q, Vector3.Lerp(elbow, wrist, 0.18f), wrist, 0.0440f * size, 0.0265f * size);
        return Join(Join(upper, Cone(q, elbow, Vector3.Lerp(elbow, wrist, 0.3f), 0.0400f * size, 0.0430f * size), 0.02f), lower, 0.02f);
    }

    public float Seat(Vector3 p)
    {
        var q = MirrorRight(p);
        return isWoman
            ? Ellipsoid(q, new(0.072f, 0.925f, -0.038f), new(0.086f, 0.086f, 0.086f))
            : Ellipsoid(q, new(0.070f, 0.930f, -0.034f), new(0.080f, 0.084f, 0.080f));
    }

    public float Leg(Vector3 p)
    {
        var q = MirrorRight(p);
        var (hip, knee, ankle) = (human.Hip, human.Knee, human.Ankle);
        var size = isWoman ? 0.96f : 1f;
        var thigh = Cone(q, hip + new Vector3(0.002f, -0.045f, -0.002f), knee + new Vector3(0f, 0.02f, 0f), 0.084f * size, 0.053f * size);
        var shin = Cone(q, knee - new Vector3(0f, 0.01f, 0.002f), ankle, 0.051f * size, 0.034f * size);
        var calf = Ellipsoid(
            q,
            Vector3.Lerp(knee, ankle, 0.28f) + new Vector3(0.002f, 0f, -0.018f),
            new Vector3(0.050f, 0.115f, 0.048f) * size
        );
        return Join(thigh, Join(shin, calf, 0.03f), 0.03f);
    }

    public float Foot(Vector3 p)
    {
        var q = MirrorRight(p);
        var (ankle, ball) = (human.Ankle, human.Ball);
        var size = isWoman ? 0.90f : 1f;
        var d = Cone(q, ankle, new(ankle.X, 0.034f, ankle.Z - 0.030f), 0.034f * size, 0.032f * size);
        d = Join(
            d,
            Cone(q, ankle + new Vector3(0f, -0.020f, 0.02f), ball + new Vector3(-0.004f, 0.006f, -0.01f), 0.034f * size, 0.026f * size),
            0.03f
        );
        d = Join(d, Ellipsoid(q, ball + new Vector3(0.002f, -0.002f, 0.002f), new Vector3(0.045f, 0.024f, 0.046f) * size), 0.02f);
        for (var toe = 0; toe < 5; toe++)
        {
            var sideways = -0.028f + toe * 0.0148f + (toe > 0 ? 0.004f : 0f);
            var front = 0.062f - toe * 0.0075f;
            var radius = toe == 0 ? 0.0125f : 0.0090f;
            d = Join(
                d,
                Cone(
                    q,
                    ball + new Vector3(sideways * 0.85f, -0.006f, 0.025f),
                    ball + new Vector3(sideways, -0.012f, front) * size,
                    radius,
                    radius * 0.9f
                ),
                0.007f
            );
        }
        return Intersect(d, 0.002f - q.Y, 0.004f);
    }

    public float Hand(Vector3 p)
    {
        var q = MirrorRight(p) - human.Wrist;
        var h =
            new Vector3(Vector3.Dot(q, human.HandAlong), Vector3.Dot(q, human.HandBack), Vector3.Dot(q, human.HandThumb)) / human.HandSize;
        var d = Box(h, new(0.050f, 0f, 0f), new(0.043f, 0.0130f, 0.037f), 0.0125f);
        d = Join(d, Ellipsoid(h, new(0.034f, -0.009f, 0.020f), new(0.028f, 0.013f, 0.017f)), 0.010f);
        d = Join(d, Cone(h, new(-0.03f, 0f, 0f), new(0.018f, 0f, 0f), 0.0245f, 0.0235f), 0.022f);
        for (var finger = 0; finger < 4; finger++)
        {
            var length = finger switch
            {
                0 => 0.069f,
                1 => 0.077f,
                2 => 0.071f,
                _ => 0.056f,
            };
            // Relaxed hands are never flat: each finger bends a little more than the one before.
            var bend = 0.16f + finger * 0.06f;
            var from = new Vector3(finger == 3 ? 0.080f : 0.087f, 0f, 0.0285f - finger * 0.0190f);
            var sideways = 0.05f * (1.3f - finger);
            var middle = from + Direction(bend, sideways) * (length * 0.46f);
            var last = middle + Direction(bend + 0.30f, sideways) * (length * 0.30f);
            var tip = last + Direction(bend + 0.48f, sideways) * (length * 0.20f);
            var thickness = finger == 3 ? 0.88f : 1f;
            var one = MathF.Min(
                Cone(h, from, middle, 0.0100f * thickness, 0.0090f * thickness),
                MathF.Min(
                    Cone(h, middle, last, 0.0090f * thickness, 0.0084f * thickness),
                    Cone(h, last, tip, 0.0084f * thickness, 0.0072f * thickness)
                )
            );
            d = Join(d, one, 0.0035f);
        }
        Vector3 root = new(0.020f, -0.006f, 0.024f);
        Vector3 joint = new(0.052f, -0.014f, 0.047f);
        Vector3 end = new(0.080f, -0.018f, 0.054f);
        d = Join(d, MathF.Min(Cone(h, root, joint, 0.0165f, 0.0115f), Cone(h, joint, end, 0.0115f, 0.0088f)), 0.010f);
        return d * human.HandSize;

        static Vector3 Direction(float bend, float sideways) => Vector3.Normalize(new(MathF.Cos(bend), -MathF.Sin(bend), sideways));
    }

    /// <summary>The whole body except the head.</summary>
    public float Whole(Vector3 p)
    {
        var d = Join(Torso(p), Neck(p), 0.03f);
        if (p.Y < 1.12f)
            d = Join(Join(d, Seat(p), 0.05f), Leg(p), 0.04f);
        if (p.Y < 0.16f)
            d = Join(d, Foot(p), 0.02f);
        if (MathF.Abs(p.X) > 0.10f && p.Y > 0.70f)
            d = Join(d, Join(Arm(p), Hand(p), 0.012f), 0.028f);
        return d;
    }
}
