using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Hair as a solid around the skull, combed into broad locks.</summary>
sealed class HairForm(Human human)
{
    /// <summary>The hairline seen from the side, in the body's coordinates. Hair grows above it.</summary>
    static readonly (float Z, float Y)[] Hairline =
    [
        (-0.120f, 1.600f),
        (-0.070f, 1.606f),
        (-0.042f, 1.640f),
        (-0.026f, 1.688f),
        (-0.006f, 1.698f),
        (0.008f, 1.672f),
        (0.024f, 1.676f),
        (0.034f, 1.706f),
        (0.046f, 1.732f),
        (0.064f, 1.744f),
        (0.090f, 1.750f),
        (0.140f, 1.752f),
    ];
    static readonly Vector3 Crown = new(0f, 1.775f, -0.055f);

    readonly HeadForm head = new(human);

    public float Skull(Vector3 p) => head.Skull(p);

    /// <summary>Distance from the hairline, in meters; positive where hair grows.</summary>
    public static float AboveHairline(Vector3 p)
    {
        var i = 1;
        while (i < Hairline.Length - 1 && p.Z > Hairline[i].Z)
            i++;
        var t = Ease(p.Z, Hairline[i - 1].Z, Hairline[i].Z);
        return (p.Y - (Hairline[i - 1].Y + (Hairline[i].Y - Hairline[i - 1].Y) * t)) * 0.85f;
    }

    /// <summary>Height of the ridges that form broad locks, 0 to 1. They run from the crown, or along <paramref name="combed"/>.</summary>
    public static float Locks(Vector3 p, int count, float twist, Vector3? combed = null)
    {
        float around;
        if (combed is { } direction)
        {
            var across = Vector3.Normalize(Vector3.Cross(direction, Vector3.UnitY));
            around = Vector3.Dot(p - Crown, across) / 0.075f * 1.6f;
        }
        else
            around = MathF.Atan2(p.X - Crown.X, p.Z - Crown.Z);
        var away = Vector3.Distance(p, Crown);
        var wave = MathF.Sin(around * count + twist * MathF.Sin(away * 32f) + 1.3f * MathF.Sin(around * 2.3f));
        return 1f - wave * wave * wave * wave;
    }
}
