using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

/// <summary>
/// Uniforms of the police (odd numbers) and of guards (even numbers). They show from afar how skilled a fighter is: a light shirt, a vest
/// with a broad light band, or a heavy vest.
/// </summary>
static class Uniforms
{
    static readonly Dye Navy = Dye.Cloth("#1B2A4A");
    static readonly Dye DarkNavy = Dye.Cloth("#111B31");
    static readonly Dye Moss = Dye.Cloth("#5C6B58");
    static readonly Dye DarkMoss = Dye.Cloth("#38443A");
    static readonly Dye Black = Dye.Cloth("#1A1C20");
    static readonly Dye Light = Dye.Cloth("#E9EDEE");
    static readonly Dye PaleBlue = Dye.Cloth("#B4CCE6");
    static readonly Dye Sand = Dye.Cloth("#DCCFA6");
    static readonly Dye Steel = Dye.Cloth("#3E444B");
    static readonly Dye Badge = Dye.Metal("#D8B45A");

    static bool IsPolice(int number) => number % 2 == 1;

    /// <summary>A shirt with buttons, chest pockets, a badge, and a belt. Numbers 3 and 4 are light-colored, with short sleeves.</summary>
    public static GarmentDesign? Shirt(Human human, int number)
    {
        if (number is < 1 or > 4)
            return null;
        var isLight = number > 2;
        var trim = IsPolice(number) ? DarkNavy : DarkMoss;
        Dye main;
        if (IsPolice(number))
            main = isLight ? PaleBlue : Navy;
        else
            main = isLight ? Sand : Moss;
        var work = Tops.Make(
            human,
            new(main, trim)
            {
                Sleeve = isLight ? 0.36f : 1f,
                Gap = 0.0125f,
                Hem = 0.955f,
                Collar = 1.530f,
            }
        );
        work.Stripe(trim, static p => MathF.Abs(p.X) - 0.016f, 0.0025f, static p => p.Z < 0f ? 0.05f : 0.99f - p.Y);
        foreach (var side in (float[])[-0.078f, 0.078f])
            work.Paint(trim, p => p.Z < 0f ? 0.05f : MathF.Max(MathF.Abs(p.X - side) - 0.036f, MathF.Abs(p.Y - 1.318f) - 0.009f));
        work.Paint(Badge, static p => p.Z < 0f ? 0.05f : new Vector2(p.X - 0.078f, (p.Y - 1.358f) * 0.8f).Length() - 0.016f);
        work.Paint(Black, static p => p.Y - 0.995f);
        return new(BodyPart.Trunk | BodyPart.Shoulders | BodyPart.UpperArms | (isLight ? BodyPart.None : BodyPart.LowerArms), work);
    }

    public static GarmentDesign? DutyTrousers(Human human, int number)
    {
        if (number is < 1 or > 2)
            return null;
        return Trousers.Make(human, IsPolice(number) ? DarkNavy : DarkMoss, Black);
    }

    /// <summary>Numbers 1 and 2 have a broad light band around the chest; 3 and 4 are thick, with shoulder guards and pouches.</summary>
    public static GarmentDesign? Vest(Human human, int number)
    {
        if (number is < 1 or > 4)
            return null;
        var main = IsPolice(number) ? Black : DarkMoss;
        if (number <= 2)
        {
            var light = Tops.Make(
                human,
                new(main, Black)
                {
                    Sleeve = 0f,
                    Gap = 0.030f,
                    Hem = 1.000f,
                    Collar = 1.440f,
                }
            );
            return new(BodyPart.None, light.Stripe(Light, static p => p.Y - 1.245f, 0.075f));
        }
        var heavy = Tops.Make(
            human,
            new(main, Black)
            {
                Sleeve = 0.24f,
                Gap = 0.048f,
                Hem = 0.960f,
                Collar = 1.540f,
            }
        );
        foreach (var side in (float[])[-0.095f, 0f, 0.095f])
            heavy.Paint(Steel, p => p.Z < 0f ? 0.05f : MathF.Max(MathF.Abs(p.X - side) - 0.038f, MathF.Abs(p.Y - 1.110f) - 0.060f));
        return new(BodyPart.None, heavy);
    }

    /// <summary>Numbers 1 and 2 are peaked caps, 3 and 4 are helmets.</summary>
    public static GarmentDesign? Cap(Human human, int number)
    {
        if (number is < 1 or > 4)
            return null;
        var head = new HeadForm(human);
        var isHelmet = number > 2;
        Dye main;
        if (IsPolice(number))
            main = isHelmet ? Black : Navy;
        else
            main = isHelmet ? DarkMoss : Moss;
        var work = new Sculpture("Cap", isHelmet ? Helmet : Peaked, Bounds.FromMinMax(new(-0.18f, 1.58f, -0.20f), new(0.18f, 1.90f, 0.22f)))
        {
            Cell = 0.0042f,
            Triangles = 1500,
            Dyes = [main, Black],
            Bone = "Head",
        };
        if (isHelmet)
            return new(BodyPart.None, work);
        work.Paint(Black, static p => MathF.Max(p.Y - 1.775f, 1.700f - p.Y));
        work.Paint(Badge, static p => p.Z < 0f ? 0.05f : new Vector2(p.X, p.Y - 1.792f).Length() - 0.011f);
        return new(BodyPart.None, work);

        float Peaked(Vector3 p)
        {
            // A band around the head, a wider crown, and a visor over the eyes.
            var band = Intersect(head.Skull(p) - 0.022f, MathF.Max(1.748f - p.Y, p.Y - 1.790f), 0.004f);
            var crown = Ellipsoid(p, new(0f, 1.803f - 0.06f * p.Z, -0.010f), new(0.122f, 0.026f, 0.130f));
            var peak = Intersect(
                Ellipsoid(p, new(0f, 1.752f - 0.28f * (p.Z - 0.09f), 0.085f), new(0.082f, 0.0075f, 0.066f)),
                0.060f - p.Z,
                0.004f
            );
            return MathF.Min(Join(band, crown, 0.012f), peak);
        }

        float Helmet(Vector3 p)
        {
            var shell = Ellipsoid(p, new(0f, 1.722f, -0.016f), new(0.112f, 0.118f, 0.130f));
            // The helmet's edge leaves the face open and runs lower over the ears and neck.
            var edge = p.Z > 0.02f ? 1.752f : 1.752f - 0.115f * Ease(p.Z, 0.035f, -0.030f);
            var rim = Intersect(
                Ellipsoid(p, new(0f, 1.722f, -0.016f), new(0.119f, 0.125f, 0.137f)),
                MathF.Abs(p.Y - edge - 0.008f) - 0.008f,
                0.003f
            );
            return Join(Intersect(shell, edge - p.Y, 0.004f), rim, 0.004f);
        }
    }
}
