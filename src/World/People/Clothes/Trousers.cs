using System.Numerics;
using static ZarnWorld.Distance;

namespace ZarnWorld;

static class Trousers
{
    /// <param name="Hem">Height of the hem above the floor, in meters.</param>
    /// <param name="Gap">Gap between cloth and shin, in meters.</param>
    /// <param name="Stripe">Color of a stripe down the side, if there is one.</param>
    /// <param name="Pockets">Whether there are pockets on the thighs.</param>
    /// <param name="Knees">Color of the knee pads, if there are any.</param>
    sealed record Style(
        Dye Main,
        Dye Trim,
        float Hem = 0.055f,
        float Gap = 0.016f,
        Dye? Stripe = null,
        bool Pockets = false,
        Dye? Knees = null,
        bool Cuffs = false
    );

    /// <summary>Numbers 5 and up, for men and women: suit and workshop trousers.</summary>
    static Style[] Work =>
        [
            new(Dye.Cloth("#2C3038"), Dye.Leather("#131417"), Gap: 0.012f),
            new(Dye.Cloth("#2A2C31"), Dye.Cloth("#1B1C20"), Gap: 0.020f, Pockets: true, Knees: Dye.Cloth("#4C5058")),
        ];

    static readonly Style[] ForMen =
    [
        new(Dye.Cloth("#2F4367"), Dye.Cloth("#243552")),
        new(Dye.Cloth("#7D828B"), Dye.Cloth("#4C5058"), Hem: 0.095f, Gap: 0.018f, Stripe: Dye.Cloth("#E8E9EB"), Cuffs: true),
        new(Dye.Cloth("#5B5E3C"), Dye.Cloth("#43462B"), Gap: 0.024f, Pockets: true),
        new(Dye.Cloth("#2A2C31"), Dye.Cloth("#D9641E"), Hem: 0.500f, Gap: 0.028f, Stripe: Dye.Cloth("#D9641E")),
        new(Dye.Leather("#1C1D20"), Dye.Leather("#B3261E"), Gap: 0.012f, Stripe: Dye.Leather("#B3261E"), Knees: Dye.Leather("#E9EAEC")),
        .. Work,
    ];

    static readonly Style[] ForWomen =
    [
        new(Dye.Cloth("#3A4A63"), Dye.Cloth("#2B394F"), Hem: 0.075f, Gap: 0.008f),
        new(Dye.Cloth("#1E1F24"), Dye.Cloth("#D65A86"), Hem: 0.095f, Gap: 0.004f, Stripe: Dye.Cloth("#D65A86")),
        new(Dye.Cloth("#6F8DB3"), Dye.Cloth("#DFE6EF"), Hem: 0.735f, Gap: 0.020f, Cuffs: true),
        new(Dye.Cloth("#B7A98C"), Dye.Cloth("#94866A"), Gap: 0.026f, Pockets: true),
        new(Dye.Leather("#7E1F27"), Dye.Leather("#55131A"), Hem: 0.070f, Gap: 0.009f, Knees: Dye.Leather("#55131A")),
        .. Work,
    ];

    public static GarmentDesign? Design(Human human, int number)
    {
        var styles = human.IsWoman ? ForWomen : ForMen;
        return number < styles.Length ? Make(human, styles[number]) : null;
    }

    /// <summary>Plain trousers with pockets on the thighs.</summary>
    internal static GarmentDesign Make(Human human, Dye main, Dye trim) => Make(human, new Style(main, trim, Gap: 0.018f, Pockets: true));

    static GarmentDesign Make(Human human, Style style)
    {
        var body = new BodyForm(human);
        var covers = BodyPart.Seat | (style.Hem < 0.54f ? BodyPart.Thighs : 0) | (style.Hem < 0.11f ? BodyPart.Shins : 0);
        var work = new Sculpture("Pants", Legs, Bounds.FromMinMax(new(-0.26f, style.Hem - 0.03f, -0.20f), new(0.26f, 1.07f, 0.20f)))
        {
            Cell = 0.0064f,
            Triangles = style.Hem > 0.4f ? 1500 : 2200,
            Hem = 0.006f,
            Dyes = [style.Main, style.Trim],
        };
        work.CutAway(p => p.Y - style.Hem).CutAway(static p => 1.035f - p.Y);
        if (style.Stripe is { } stripe)
            work.Stripe(stripe, static p => p.Z + 0.004f, 0.010f, p => human.Hip.X + 0.012f - MathF.Abs(p.X));
        if (style.Knees is { } knees)
            work.Paint(knees, p =>
                p.Z < human.Knee.Z
                    ? 0.03f
                    : Ellipsoid(MirrorRight(p), human.Knee + new Vector3(0.002f, 0.005f, 0.06f), new(0.048f, 0.075f, 0.06f))
            );
        if (style.Cuffs)
            work.Paint(style.Trim, p => p.Y - style.Hem - 0.035f);
        work.Paint(style.Trim, static p => 1.005f - p.Y);
        return new(covers, work);

        float Legs(Vector3 p)
        {
            var q = MirrorRight(p);
            var d = Join(Join(body.Torso(p), body.Seat(p), 0.05f), body.Leg(p) - 0.002f, 0.03f) - 0.006f;
            // The legs hang straight down from the thigh.
            var hem = human.Ankle with { Y = 0.05f, Z = human.Ankle.Z + 0.006f };
            d = Join(
                d,
                Cone(q, human.Hip - new Vector3(-0.004f, 0.14f, 0.002f), human.Knee, 0.078f + style.Gap * 0.5f, 0.055f + style.Gap * 0.7f),
                0.03f
            );
            var folds =
                0.0030f
                * MathF.Sin(p.Y * 120f + q.X * 40f + 2f * MathF.Sin(p.Z * 30f))
                * (Bell(p.Y, 0.11f, 0.06f) + 0.7f * Bell(p.Y, human.Knee.Y, 0.05f));
            d = Join(d, Cone(q, human.Knee, hem, 0.053f + style.Gap * 0.7f, 0.040f + style.Gap * (style.Cuffs ? 0.5f : 1f)) + folds, 0.03f);
            if (style.Pockets)
                d = Join(d, Box(q, new(human.Hip.X + 0.082f, 0.665f, 0f), new(0.016f, 0.070f, 0.050f), 0.010f), 0.006f);
            return d;
        }
    }
}
