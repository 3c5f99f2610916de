using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Signed distance functions of the head and of the lines on it: eyes, brows, lips. Stylized rather than realistic.</summary>
sealed class HeadForm(Human human)
{
    public const float EyeRadius = 0.0192f;

    /// <summary>Thickness of the skin over the eye, in meters.</summary>
    const float Lid = 0.0019f;

    const float MouthHeight = 1.6178f;

    readonly bool isWoman = human.IsWoman;
    float MouthWidth => isWoman ? 0.0225f : 0.0250f;

    public float Skull(Vector3 p) =>
        Ellipsoid(p, new(0f, 1.7080f, -0.014f), isWoman ? new(0.0745f, 0.0900f, 0.0940f) : new(0.0765f, 0.0920f, 0.0960f));

    public float Head(Vector3 p)
    {
        var q = MirrorRight(p);
        var d = Skull(p);
        d = Join(d, Ellipsoid(p, new(0f, 1.6620f, 0.020f), new(isWoman ? 0.0620f : 0.0640f, 0.0760f, 0.0640f)), 0.035f);
        // Jaw, chin and cheeks.
        d = Join(
            d,
            Cone(
                q,
                new(isWoman ? 0.0400f : 0.0455f, 1.6240f, 0.006f),
                new(isWoman ? 0.0060f : 0.0120f, 1.5860f, 0.0640f),
                isWoman ? 0.0200f : 0.0218f,
                isWoman ? 0.0135f : 0.0172f
            ),
            0.032f
        );
        d = Join(
            d,
            Ellipsoid(q, new(isWoman ? 0.0385f : 0.0390f, 1.6500f, 0.0560f), new(0.0250f, 0.0215f, isWoman ? 0.0235f : 0.0215f)),
            0.036f
        );
        d = Join(d, Sphere(p, new(0f, 1.5870f, 0.0660f), isWoman ? 0.0125f : 0.0160f), 0.022f);
        // Brow, and the eye socket below it.
        d = Join(d, Cone(q, new(0.010f, 1.7020f, 0.0765f), new(0.0440f, 1.7035f, 0.0600f), isWoman ? 0.0065f : 0.0095f, 0.0085f), 0.024f);
        d = Subtract(d, Ellipsoid(q, human.Eye + new Vector3(0f, 0.001f, 0.0400f), new(0.0210f, 0.0140f, 0.0170f)), 0.020f);
        d = Join(d, Nose(p), 0.010f);
        // The area around the mouth, and the lips.
        d = Join(d, Ellipsoid(p, new(0f, 1.6150f, 0.0660f), new(0.0290f, 0.0210f, 0.0210f)), 0.020f);
        if (p.Z > 0.05f)
            d -= 0.0030f * Ease(-Lips(p), -0.0005f, 0.0042f) + 0.0006f * Ease(-Brow(p), -0.001f, 0.002f);
        d = Join(d, Sphere(q, human.Eye, EyeRadius + Lid), 0.0075f);
        return Join(d, Ear(q), 0.006f);
    }

    float Nose(Vector3 p)
    {
        var q = MirrorRight(p);
        var d = Cone(
            p,
            new(0f, 1.6900f, 0.0790f),
            new(0f, 1.6520f, isWoman ? 0.0965f : 0.0990f),
            isWoman ? 0.0052f : 0.0062f,
            isWoman ? 0.0072f : 0.0088f
        );
        d = Join(d, Sphere(q, new(isWoman ? 0.0078f : 0.0096f, 1.6480f, 0.0895f), isWoman ? 0.0050f : 0.0060f), 0.010f);
        return Subtract(d, Sphere(q, new(0.0052f, 1.6405f, 0.0935f), 0.0026f), 0.003f);
    }

    static float Ear(Vector3 q)
    {
        var e = Vector3.Transform(q - new Vector3(0.0780f, 1.6700f, -0.0080f), Quaternion.CreateFromYawPitchRoll(0.50f, 0.16f, 0.10f));
        var d = Ellipsoid(e, new(0f, 0.004f, 0f), new(0.0078f, 0.0260f, 0.0180f));
        d = Join(d, Ellipsoid(e, new(0f, -0.018f, 0.004f), new(0.0068f, 0.0110f, 0.0090f)), 0.008f);
        return Subtract(d, Ellipsoid(e, new(0.0075f, 0.004f, 0.0025f), new(0.0052f, 0.0170f, 0.0105f)), 0.004f);
    }

    // ---- Lines: distance to the area's edge in meters, negative inside ----

    static float Span(float x) => MathF.Max(1f - x * x, 0f);

    /// <summary>Height above the line where the lips meet. The line hints at a smile.</summary>
    public float MouthLine(Vector3 p)
    {
        var x = MathF.Abs(p.X) / MouthWidth;
        return p.Y - MouthHeight - 0.0030f * x * x + 0.0008f * Bell(x, 0.32f, 0.25f);
    }

    public float Lips(Vector3 p)
    {
        var x = MathF.Abs(p.X) / MouthWidth;
        var y = MouthLine(p);
        var bow = 1f - 0.20f * Bell(x, 0f, 0.16f);
        var upper = (isWoman ? 0.0066f : 0.0050f) * MathF.Pow(Span(x), 0.70f) * bow;
        var lower = (isWoman ? 0.0086f : 0.0070f) * MathF.Pow(Span(x), 0.80f);
        return MathF.Max(MathF.Max(y - upper, -y - lower), (x - 1f) * MouthWidth);
    }

    public float Brow(Vector3 p)
    {
        var x = (MathF.Abs(p.X) - 0.0125f) / (isWoman ? 0.0370f : 0.0385f);
        if (p.Z < 0.02f)
            return 0.02f;
        var middle = (isWoman ? 1.7035f : 1.7000f) + 0.0062f * x - (isWoman ? 0.0105f : 0.0090f) * MathF.Max(x - 0.55f, 0f) * 2f * x;
        var half = (isWoman ? 0.0033f : 0.0042f) * MathF.Min(1f, 0.70f + 1.3f * x) * MathF.Sqrt(Math.Clamp((1f - x) * 2.2f, 0f, 1f));
        return MathF.Max(MathF.Abs(p.Y - middle) - half, MathF.Max(-x, x - 1f) * 0.038f);
    }

    /// <summary>Returns the position across the eye, −1 to 1, and how far the edges of the lids are above and below its center.</summary>
    (float X, float Upper, float Lower) LidsAt(float aside)
    {
        var x = (aside - 0.0004f) / EyeWidth;
        return (
            x,
            (isWoman ? 0.0092f : 0.0081f) * MathF.Pow(Span(x), 0.58f) * (1f - 0.10f * x),
            (isWoman ? 0.0074f : 0.0067f) * MathF.Pow(Span(x), 0.72f)
        );
    }

    float EyeWidth => isWoman ? 0.0174f : 0.0169f;

    /// <param name="wider">How far the lashes extend the opening at the top, in meters.</param>
    public float EyeOpening(Vector3 p, float wider = 0f)
    {
        var e = MirrorRight(p) - human.Eye;
        if (e.Z < 0f)
            return 0.02f;
        var (x, upper, lower) = LidsAt(e.X);
        // The outer corner is slightly higher.
        var y = e.Y - (isWoman ? 0.0018f : 0.0010f) * x;
        return MathF.Max(
            MathF.Max(y - upper - wider, -y - lower - wider * 0.25f),
            (MathF.Abs(x) - 1f) * EyeWidth - wider * (x > 0f ? 1.2f : 0.3f)
        );
    }

    /// <summary>Movement that closes the upper lid: a rotation about the center of the eye.</summary>
    public Vector3 LidMove(Vector3 p)
    {
        var e = MirrorRight(p) - human.Eye;
        var (_, upper, lower) = LidsAt(e.X);
        var share = Ease(0.011f - EyeOpening(p), 0f, 0.008f);
        if (e.Z < 0f || e.Y < 0.0005f || share <= 0f || upper <= 0f)
            return Vector3.Zero;
        var (sin, cos) = MathF.SinCos(share * 0.98f * (upper + lower) / EyeRadius);
        var turned = new Vector3(e.X, e.Y * cos - e.Z * sin, e.Y * sin + e.Z * cos);
        turned *= MathF.Max(1f, (EyeRadius + 0.0014f) / turned.Length());
        return (turned - e) * new Vector3(MathF.Sign(p.X), 1f, 1f);
    }
}
