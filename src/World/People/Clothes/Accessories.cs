using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>Socks, masks, and headwear.</summary>
static class Accessories
{
    public static GarmentDesign? Socks(Human human, int number)
    {
        if (number is < 1 or > 3)
            return null;
        var body = new BodyForm(human);
        var top = number switch
        {
            1 => 0.135f,
            2 => 0.260f,
            _ => 0.430f,
        };
        var main = Dye.Cloth(
            (human.IsWoman, number) switch
            {
                (false, 1) => "#E8E8E6",
                (false, 2) => "#B3261E",
                (false, _) => "#1C1D20",
                (_, 1) => "#F2D7DE",
                (_, 2) => "#2FA39A",
                _ => "#E8E8E6",
            }
        );
        var band = Dye.Cloth(
            (human.IsWoman, number) switch
            {
                (false, 1) => "#4C5058",
                (false, 2) => "#F0EFEA",
                (false, _) => "#E2B13C",
                (_, 1) => "#D65A86",
                (_, 2) => "#F0EFEA",
                _ => "#1F5FBF",
            }
        );
        var work = new Sculpture(
            "Socks",
            p => Join(body.Leg(p), body.Foot(p), 0.02f) - 0.0030f,
            Bounds.FromMinMax(new(-0.20f, -0.01f, -0.14f), new(0.20f, top + 0.02f, 0.20f))
        )
        {
            Cell = 0.0055f,
            Triangles = 1300,
            Hem = 0.0030f,
            Dyes = [main, band],
        };
        work.CutAway(p => top - p.Y).Paint(band, p => top - 0.016f - p.Y);
        if (number > 1)
            work.Stripe(band, p => p.Y - top + 0.042f, 0.006f).Stripe(band, p => p.Y - top + 0.066f, 0.006f);
        return new(BodyPart.Feet, work);
    }

    public static GarmentDesign? Mask(Human human, int number)
    {
        if (number is < 1 or > 3)
            return null;
        var head = new HeadForm(human);
        var dark = Dye.Cloth(human.IsWoman ? "#3A2A3F" : "#24262C");
        if (number == 3)
        {
            // Goggles: a curved shield in a soft frame.
            var frame = new Sculpture("Mask", Goggles, Bounds.FromMinMax(new(-0.10f, 1.62f, -0.02f), new(0.10f, 1.74f, 0.14f)))
            {
                Cell = 0.0030f,
                Triangles = 1400,
                Dyes = [dark],
                Bone = "Head",
            };
            frame.Paint(Dye.Metal(human.IsWoman ? "#D65A86" : "#D9841E"), p =>
            {
                if (p.Z < 0.04f)
                    return 0.02f;
                return MathF.Max(
                    MathF.Abs(p.Y - 1.682f) - 0.0185f + 1.2f * MathF.Max(0.018f - MathF.Abs(p.X), 0f) * (p.Y < 1.68f ? 1f : 0f),
                    MathF.Abs(p.X) - 0.060f
                );
            });
            return new(BodyPart.None, frame);
        }
        Dye main;
        if (number == 1)
            main = dark;
        else
            main = Dye.Cloth(human.IsWoman ? "#2FA39A" : "#B3261E");
        var work = new Sculpture(
            "Mask",
            Cloth,
            Bounds.FromMinMax(new(-0.12f, number == 1 ? 1.55f : 1.46f, -0.13f), new(0.12f, 1.72f, 0.14f))
        )
        {
            Cell = 0.0034f,
            Triangles = 1300,
            Hem = 0.0030f,
            Dyes = [main],
            Bone = "Head",
        };
        // The mask's upper edge runs over the nose, below the eyes, and back to the ears.
        work.CutAway(static p => 1.6620f - 0.35f * MathF.Max(0.05f - p.Z, 0f) - p.Y);
        if (number == 1)
            work.CutAway(static p => p.Z - 0.012f)
                .CutAway(static p => p.Y - 1.578f)
                .Stripe(
                    Dye.Cloth("#E8E8E6"),
                    static p => p.Y - 1.628f + 0.5f * MathF.Abs(p.X),
                    0.0045f,
                    static p => MathF.Abs(p.X) - 0.045f
                );
        else
            work.CutAway(static p => p.Y - 1.510f - 0.6f * MathF.Abs(p.X))
                .CutAway(static p => p.Z + 0.055f)
                .Stripe(Dye.Cloth("#F0EFEA"), static p => p.Y - 1.540f - 0.6f * MathF.Abs(p.X), 0.003f);
        return new(BodyPart.None, work);

        float Cloth(Vector3 p)
        {
            // Cloth spans hollows: it hangs free around the nose and mouth.
            var d = Join(head.Head(p), Ellipsoid(p, new(0f, 1.6250f, 0.0540f), new(0.044f, 0.042f, 0.047f)), 0.030f) - 0.0045f;
            return number == 1 ? d : Join(d, Cone(p, new(0f, 1.600f, 0.055f), new(0f, 1.500f, 0.070f), 0.046f, 0.014f), 0.03f);
        }

        float Goggles(Vector3 p)
        {
            var shield = Ellipsoid(p, new(0f, 1.682f, 0.014f), new(0.084f, 0.060f, 0.094f));
            var around = MathF.Max(MathF.Abs(p.Y - 1.683f) - 0.0265f, 0.012f - p.Z);
            var d = Intersect(MathF.Max(shield, -shield - 0.014f), around, 0.006f);
            d = Subtract(d, Cone(p, new(0f, 1.640f, 0.105f), new(0f, 1.668f, 0.100f), 0.017f, 0.010f), 0.004f);
            // The strap around the back of the head.
            var strap = Intersect(
                MathF.Abs(head.Skull(p) - 0.012f) - 0.0016f,
                MathF.Max(MathF.Abs(p.Y - 1.690f) - 0.010f, p.Z - 0.030f),
                0.002f
            );
            return MathF.Min(d, strap);
        }
    }

    /// <summary>A cap that fits on short or tied hair.</summary>
    static GarmentDesign WorkshopCap(Human human)
    {
        var head = new HeadForm(human);
        var work = new Sculpture("Headwear", Solid, Bounds.FromMinMax(new(-0.14f, 1.66f, -0.17f), new(0.14f, 1.86f, 0.20f)))
        {
            Cell = 0.0036f,
            Triangles = 1400,
            Dyes = [Dye.Cloth("#D9641E"), Dye.Cloth("#2A2C31")],
            Bone = "Head",
        };
        work.Paint(work.Dyes[1], p => 0.030f - head.Skull(p) + MathF.Max(0.02f - p.Z, 0f));
        return new(BodyPart.None, work);

        float Solid(Vector3 p)
        {
            // The cap's edge is lower at the nape than at the brow.
            var crown = Intersect(head.Skull(p) - 0.0205f, 1.740f + 0.12f * p.Z - p.Y, 0.004f);
            // The visor: a thin bowl, tilted forward.
            var peak = MathF.Max(
                MathF.Abs(p.Y - 1.752f + 0.42f * (p.Z - 0.09f) + 5f * p.X * p.X) - 0.0028f,
                new Vector2(p.X * 1.05f, p.Z - 0.055f).Length() - 0.102f
            );
            return Join(crown, MathF.Max(peak, 0.060f - p.Z), 0.004f);
        }
    }

    public static GarmentDesign? Headwear(Human human, int number)
    {
        if (number == 4)
            return WorkshopCap(human);
        if (number is < 1 or > 3)
            return null;
        var head = new HeadForm(human);
        var main = (human.IsWoman, number) switch
        {
            (false, 1) => Dye.Cloth("#D9641E"),
            (false, 2) => Dye.Leather("#1C1D20"),
            (false, _) => Dye.Cloth("#1D3F8F"),
            (_, 1) => Dye.Cloth("#D65A86"),
            (_, 2) => Dye.Leather("#E9EAEC"),
            _ => Dye.Cloth("#E2B13C"),
        };
        var trim = number == 2 ? Dye.Metal("#D9641E") : Dye.Cloth("#F0EFEA");
        var work = new Sculpture(
            "Headwear",
            number == 2 ? Headphones : Band,
            Bounds.FromMinMax(new(-0.15f, 1.60f, -0.17f), new(0.15f, 1.90f, 0.14f))
        )
        {
            Cell = 0.0034f,
            Triangles = 1500,
            Dyes = [main, trim],
            Bone = "Head",
        };
        if (number == 1)
            work.Stripe(trim, Height, 0.004f);
        if (number == 2)
            work.Paint(trim, static p => 0.1170f - MathF.Abs(p.X));
        if (number == 3)
            work.Stripe(trim, static p => MathF.Abs(p.X) - 0.030f, 0.004f).Stripe(trim, static p => MathF.Abs(p.X) - 0.048f, 0.004f);
        return new(BodyPart.None, work);

        // The band sits on the hair, lower at the back.
        static float Height(Vector3 p) => p.Y - 1.752f - 0.25f * p.Z;

        float Band(Vector3 p)
        {
            var half = number == 1 ? 0.017f : 0.010f;
            var d = Intersect(MathF.Abs(head.Skull(p) - 0.0185f) - 0.0035f, MathF.Abs(Height(p)) - half, 0.003f);
            if (number == 1)
                return d;
            // A knot with two ends at the nape.
            d = Join(d, Sphere(p, new(0f, 1.724f, -0.135f), 0.013f), 0.006f);
            return Join(d, Cone(MirrorRight(p), new(0.004f, 1.722f, -0.138f), new(0.024f, 1.655f, -0.142f), 0.007f, 0.009f), 0.004f);
        }

        float Headphones(Vector3 p)
        {
            var q = MirrorRight(p);
            var round = new Vector2(p.X, p.Y - 1.700f);
            var bow = MathF.Max(MathF.Abs(round.Length() - 0.128f) - 0.0045f, MathF.Max(MathF.Abs(p.Z + 0.012f) - 0.011f, 1.690f - p.Y));
            var cup = Intersect(
                Cone(q, new(0.092f, 1.668f, -0.008f), new(0.112f, 1.670f, -0.009f), 0.034f, 0.030f),
                MathF.Abs(q.X - 0.102f) - 0.019f,
                0.008f
            );
            return Join(
                Join(bow, Cone(q, new(0.126f, 1.700f, -0.012f), new(0.114f, 1.672f, -0.010f), 0.006f, 0.008f), 0.004f),
                cup,
                0.006f
            );
        }
    }
}
