using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Shoes
{
    /// <param name="Shaft">Height of the upper edge above the floor, in meters.</param>
    /// <param name="Sole">Thickness of the sole, in meters.</param>
    /// <param name="Toe">Color of the toe cap, if there is one.</param>
    sealed record Style(Dye Main, Dye Trim, Dye Bottom, float Shaft = 0.098f, float Sole = 0.026f, Dye? Toe = null, bool Stripe = false);

    /// <summary>Number 5, worn at work: black leather.</summary>
    static Style Work => new(Dye.Leather("#1A1A1D"), Dye.Leather("#26262A"), Dye.Leather("#101012"), Shaft: 0.120f);

    static readonly Style[] ForMen =
    [
        new(Dye.Cloth("#DCDDDF"), Dye.Cloth("#9CA2AB"), Dye.Leather("#F4F4F1")),
        new(Dye.Cloth("#B3261E"), Dye.Cloth("#F0EFEA"), Dye.Leather("#F0EFEA"), Shaft: 0.150f, Toe: Dye.Leather("#F0EFEA")),
        new(Dye.Leather("#3B2A1E"), Dye.Leather("#241911"), Dye.Leather("#17130F"), Shaft: 0.185f, Sole: 0.034f),
        new(Dye.Cloth("#22242A"), Dye.Cloth("#B9E03A"), Dye.Leather("#B9E03A"), Sole: 0.032f, Stripe: true),
        new(Dye.Leather("#1D3F8F"), Dye.Leather("#E9EAEC"), Dye.Leather("#1B1C20"), Shaft: 0.160f, Sole: 0.016f, Stripe: true),
        Work,
    ];

    static readonly Style[] ForWomen =
    [
        new(Dye.Cloth("#E9E4DC"), Dye.Cloth("#D79A8C"), Dye.Leather("#F4F2EE")),
        new(Dye.Cloth("#23242A"), Dye.Cloth("#F0EFEA"), Dye.Leather("#F0EFEA"), Shaft: 0.150f, Toe: Dye.Leather("#F0EFEA")),
        new(Dye.Leather("#1E1B1D"), Dye.Leather("#3B3438"), Dye.Leather("#131113"), Shaft: 0.215f, Sole: 0.036f),
        new(Dye.Cloth("#D65A86"), Dye.Cloth("#F6E9EE"), Dye.Leather("#F6E9EE"), Sole: 0.032f, Stripe: true),
        new(Dye.Leather("#E9EAEC"), Dye.Leather("#1F5FBF"), Dye.Leather("#1B1C20"), Shaft: 0.160f, Sole: 0.016f, Stripe: true),
        Work,
    ];

    public static GarmentDesign? Design(Human human, int number)
    {
        var styles = human.IsWoman ? ForWomen : ForMen;
        if (number >= styles.Length)
            return null;
        var style = styles[number];
        var size = human.IsWoman ? 0.91f : 1f;
        var (ankle, ball) = (human.Ankle, human.Ball);
        var work = new Sculpture("Shoes", Shoe, Bounds.FromMinMax(new(-0.22f, -0.01f, -0.13f), new(0.22f, style.Shaft + 0.03f, 0.22f)))
        {
            Cell = 0.0042f,
            Triangles = 2000,
            Hem = 0.006f,
            Dyes = [style.Main, style.Trim, style.Bottom],
        };
        work.CutAway(p => style.Shaft - 0.12f * (p.Z - ankle.Z) - p.Y);
        if (style.Toe is { } toe)
            work.Paint(toe, p => ball.Z + 0.030f - p.Z + (p.Y - 0.02f) * 0.4f);
        if (style.Stripe)
            work.Stripe(style.Trim, p => p.Z - ankle.Z - 0.070f + (p.Y - 0.05f) * 0.5f, 0.008f, p => p.Y - 0.075f);
        work.Paint(style.Trim, p => style.Shaft - 0.016f - 0.12f * (p.Z - ankle.Z) - p.Y);
        work.Paint(style.Bottom, p => p.Y - style.Sole);
        return new(BodyPart.Feet, work);

        float Shoe(Vector3 p)
        {
            var q = MirrorRight(p);
            var d = Cone(q, ankle + new Vector3(0f, 0.010f, -0.002f), new(ankle.X, 0.042f, ankle.Z - 0.022f), 0.043f * size, 0.044f * size);
            if (style.Shaft > 0.12f)
                d = Join(d, Cone(q, ankle, Vector3.Lerp(ankle, human.Knee, 0.5f), 0.042f * size, 0.054f * size), 0.02f);
            d = Join(
                d,
                Cone(q, ankle + new Vector3(0f, -0.016f, 0.030f), ball + new Vector3(0f, 0.016f, 0.010f), 0.042f * size, 0.036f * size),
                0.035f
            );
            d = Join(d, Ellipsoid(q, ball + new Vector3(0.002f, 0.010f, 0.024f), new Vector3(0.051f, 0.036f, 0.064f) * size), 0.025f);
            // The sole sticks out slightly all around.
            var flat = q with { Y = 0.014f };
            var sole = Join(
                Ellipsoid(flat, ball + new Vector3(0.002f, -0.008f, 0.022f), new Vector3(0.055f, 0.05f, 0.070f) * size),
                Ellipsoid(flat, new(ankle.X, 0.014f, ankle.Z - 0.014f), new Vector3(0.045f, 0.05f, 0.062f) * size),
                0.050f
            );
            sole = Intersect(sole, MathF.Abs(p.Y - style.Sole * 0.5f) - style.Sole * 0.5f, 0.006f);
            return Join(Intersect(d, 0.012f - p.Y, 0.003f), sole, 0.003f);
        }
    }
}
