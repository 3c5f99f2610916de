using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Hair
{
    static readonly string[] ManColors = ["#4A3020", "#2A1D16", "#7A5530", "#1E1614", "#33231A"];
    static readonly string[] WomanColors = ["#6B3A1E", "#2A1B16", "#B98B4E", "#8C2F1B", "#1D1719"];

    public static GarmentDesign? Design(Human human, int number)
    {
        if (number is < 1 or > 5)
            return null;
        var form = new HairForm(human);
        Func<Vector3, float> solid = (human.IsWoman, number) switch
        {
            (false, 1) => p => Quiff(form, p),
            (false, 2) => p => Cropped(form, p),
            (false, 3) => p => Parted(form, p),
            (false, 4) => p => Curls(form, p, 0.024f, 0.014f),
            (false, _) => p => Knot(form, p),
            (_, 1) => p => Long(form, p),
            (_, 2) => p => Bob(form, p),
            (_, 3) => p => PonyTail(form, p),
            (_, 4) => p => Curls(form, p, 0.034f, 0.030f),
            _ => p => Pixie(form, p),
        };
        var color = Color.Parse((human.IsWoman ? WomanColors : ManColors)[number - 1]);
        return new(
            BodyPart.None,
            new Sculpture("Hair", solid, Bounds.FromMinMax(new(-0.16f, 1.36f, -0.24f), new(0.16f, 1.90f, 0.15f)))
            {
                Cell = 0.0034f,
                Triangles = human.IsWoman ? 3400 : 2800,
                Dyes = [new(FigureMaterial.Hair, color)],
                Darkest = 0.55f,
                MustCover = true,
                Bone = "Head",
            }
        );
    }

    /// <summary>A layer of hair on the skull that thins out toward the hairline.</summary>
    static float Layer(HairForm form, Vector3 p, float thickness, float grown) =>
        Intersect(form.Skull(p) - thickness * Ease(grown, -0.004f, 0.030f) - 0.0025f, -grown, 0.006f);

    static float Quiff(HairForm form, Vector3 p)
    {
        var grown = HairForm.AboveHairline(p);
        var locks = HairForm.Locks(p, 5, 0.9f, new(0.25f, 0f, 1f));
        var top = Ease(p.Y, 1.735f, 1.785f);
        var front = Ease(p.Z, -0.04f, 0.07f);
        var d = Layer(form, p, 0.0075f + top * (0.012f + 0.013f * front) + locks * top * 0.0075f, grown);
        // The front stands up and falls to one side.
        for (var i = 0; i < 4; i++)
        {
            var x = -0.040f + i * 0.026f;
            d = Join(d, Cone(p, new(x, 1.762f, 0.058f), new(x + 0.020f, 1.812f - 0.003f * i, 0.070f), 0.016f, 0.010f), 0.012f);
        }
        return d;
    }

    static float Cropped(HairForm form, Vector3 p) =>
        Layer(form, p, 0.0065f + 0.0035f * Ease(p.Y, 1.73f, 1.78f), HairForm.AboveHairline(p));

    static float Parted(HairForm form, Vector3 p)
    {
        var grown = HairForm.AboveHairline(p);
        var top = Ease(p.Y, 1.725f, 1.775f);
        var locks = HairForm.Locks(p, 4, 0.5f, new(-0.8f, 0f, 0.6f));
        var parting = Bell(p.X, 0.034f, 0.0045f) * Ease(p.Z, -0.05f, 0f) * top;
        var swept = Ease(p.X, 0.050f, -0.030f);
        return Layer(form, p, 0.008f + top * (0.010f + 0.010f * swept) + locks * top * 0.006f - parting * 0.012f, grown);
    }

    static float Curls(HairForm form, Vector3 p, float thickness, float fullness)
    {
        var grown = HairForm.AboveHairline(p);
        var bumps =
            MathF.Sin(p.X * 205f + 1.2f * MathF.Sin(p.Y * 90f))
            * MathF.Sin(p.Y * 195f + 1.1f * MathF.Sin(p.Z * 80f))
            * MathF.Sin(p.Z * 200f + 1.2f * MathF.Sin(p.X * 85f));
        var full = Ease(p.Y, 1.66f, 1.76f);
        return Layer(form, p, thickness * (0.55f + 0.45f * full) + fullness * full * 0.6f + bumps * 0.0075f, grown);
    }

    static float Knot(HairForm form, Vector3 p)
    {
        var locks = HairForm.Locks(p, 7, 0.2f);
        var d = Layer(form, p, 0.0075f + locks * 0.0045f, HairForm.AboveHairline(p));
        return Join(d, Ellipsoid(p, new(0f, 1.800f, -0.088f), new Vector3(0.030f, 0.026f, 0.030f) + new Vector3(0.003f * locks)), 0.010f);
    }

    static float Long(HairForm form, Vector3 p)
    {
        var grown = HairForm.AboveHairline(p);
        var locks = HairForm.Locks(p, 6, 0.8f);
        var top = Ease(p.Y, 1.70f, 1.77f);
        var parting = Bell(p.X, 0.022f, 0.0040f) * Ease(p.Z, -0.04f, 0.01f) * top;
        var d = Layer(form, p, 0.0130f + top * 0.006f + locks * 0.0055f - parting * 0.012f, grown);
        // The hair falls behind the ears onto the back, with one wave beside each cheek.
        var wave = 0.005f * MathF.Sin(p.Y * 46f + p.X * 20f);
        var strands = 0.0050f * HairForm.Locks(p with { Y = 1.62f }, 9, 0f);
        var q = MirrorRight(p + new Vector3(wave, 0f, 0f));
        var back = Cone(p + new Vector3(0f, 0f, wave), new(0f, 1.690f, -0.058f), new(0f, 1.440f, -0.105f), 0.066f, 0.048f);
        back = MathF.Min(back, Join(back, Cone(q, new(0.058f, 1.680f, -0.040f), new(0.072f, 1.455f, -0.085f), 0.034f, 0.026f), 0.03f));
        var side = Cone(q, new(0.070f, 1.742f, 0.020f), new(0.081f, 1.655f, 0.012f), 0.015f, 0.014f);
        side = Join(side, Cone(q, new(0.081f, 1.655f, 0.012f), new(0.076f, 1.525f, 0.016f), 0.014f, 0.0035f), 0.01f);
        return Join(Join(d, back - strands, 0.016f), side - strands * 0.5f, 0.014f);
    }

    static float Bob(HairForm form, Vector3 p)
    {
        var locks = HairForm.Locks(p, 8, 0.3f);
        var q = MirrorRight(p);
        var d = Layer(form, p, 0.0150f + locks * 0.0035f, HairForm.AboveHairline(p));
        // A bell of hair down to the jaw, cut straight and open at the face.
        var bell = Ellipsoid(p, new(0f, 1.690f, -0.018f), new Vector3(0.099f, 0.135f, 0.112f) + new Vector3(0.003f * locks));
        bell = Intersect(bell, 1.598f + 0.10f * (p.Z + 0.02f) - p.Y, 0.008f);
        bell = Subtract(bell, Ellipsoid(p, new(0f, 1.640f, 0.110f), new(0.066f, 0.115f, 0.100f)), 0.008f);
        bell = Subtract(bell, Cone(p, new(0f, 1.50f, -0.02f), new(0f, 1.64f, -0.01f), 0.060f, 0.060f), 0.01f);
        var fringe = Intersect(form.Skull(p) - 0.0125f - 0.004f * locks, MathF.Max(1.717f + 3f * q.X * q.X - p.Y, 0.02f - p.Z), 0.005f);
        return Join(Join(d, bell, 0.012f), fringe, 0.010f);
    }

    static float PonyTail(HairForm form, Vector3 p)
    {
        var locks = HairForm.Locks(p, 7, 0.25f);
        var d = Layer(form, p, 0.0085f + locks * 0.0042f, HairForm.AboveHairline(p));
        var strands = 0.004f * MathF.Abs(MathF.Sin(MathF.Atan2(p.X, p.Z + 0.145f) * 3f));
        var wave = 0.010f * MathF.Sin((p.Y - 1.60f) * 20f);
        var t = p - new Vector3(0f, 0f, wave);
        var tail = Cone(t, new(0f, 1.785f, -0.112f), new(0f, 1.760f, -0.160f), 0.017f, 0.028f);
        tail = Join(tail, Cone(t, new(0f, 1.760f, -0.160f), new(0f, 1.620f, -0.172f), 0.029f, 0.032f), 0.02f);
        tail = Join(tail, Cone(t, new(0f, 1.620f, -0.172f), new(0f, 1.475f, -0.150f), 0.032f, 0.010f), 0.02f);
        var strand = Cone(MirrorRight(p), new(0.066f, 1.738f, 0.036f), new(0.076f, 1.630f, 0.034f), 0.0065f, 0.0030f);
        return Join(Join(d, tail - strands, 0.012f), strand, 0.008f);
    }

    static float Pixie(HairForm form, Vector3 p)
    {
        var grown = HairForm.AboveHairline(p);
        var locks = HairForm.Locks(p, 5, 1.0f, new(-0.7f, 0f, 0.7f));
        var top = Ease(p.Y, 1.70f, 1.77f);
        var d = Layer(form, p, 0.0095f + top * 0.011f + locks * 0.0070f, grown);
        // The front sweeps to one side over the forehead.
        for (var i = 0; i < 4; i++)
        {
            var from = new Vector3(0.034f - i * 0.022f, 1.772f, 0.058f - 0.004f * i);
            d = Join(d, Cone(p, from, new(-0.018f - i * 0.015f, 1.722f - i * 0.006f, 0.082f - i * 0.011f), 0.014f, 0.0055f), 0.008f);
        }
        return d;
    }
}
