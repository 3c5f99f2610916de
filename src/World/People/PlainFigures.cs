using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Motionless strangers with few triangles, in the same clothes as the real characters. Across a street, nobody sees the difference.
/// </summary>
public static class PlainFigures
{
    /// <summary>Number of different strangers in everyday clothes.</summary>
    public const int Looks = 12;

    /// <summary>Number of looks in work clothes, numbered after the strangers.</summary>
    public const int Workers = 4;

    /// <summary>
    /// Distance, in meters, within which a real character replaces the figure. Up close, the player would notice that it doesn't breathe, and
    /// that cars drive through it.
    /// </summary>
    const float ReplacedWithin = 11f;

    /// <summary>
    /// <see cref="ReplacedWithin"/> before the drawing multiplies it by the quality's <see cref="DrawingQuality.Distance"/>. A low quality
    /// mustn't shorten it, because the camera follows the player's car at half that distance.
    /// </summary>
    public static float From => ReplacedWithin / MathF.Min(DrawingQuality.Of(Screen.QualityLevel).Distance, 1f);

    /// <summary>
    /// Distance, in meters, up to which a standing group is drawn as figures. Beyond it, a simpler model of the group is enough.
    /// </summary>
    public const float StandingTo = 60f;

    /// <summary>Distance, in meters, up to which figures are drawn if they sit or have no group around them.</summary>
    public const float AloneTo = 130f;

    /// <summary>
    /// Distance, in meters, beyond which a figure has fewer triangles. The lowest quality halves it, and at 10 m the player would notice.
    /// </summary>
    const float FewerFrom = 40f;

    static readonly Lazy<SceneryModel[]> standing = new(static () => MakeAll(seat: 0f));
    static readonly Lazy<SceneryModel[]> sitting = new(static () => MakeAll(StreetFurniture.ChairHeight));

    /// <summary>Returns a figure that faces +z, with its feet at the origin. If it sits, its chair is behind the feet.</summary>
    public static SceneryModel Of(int look, bool sits) => (sits ? sitting : standing).Value[look] with { MinDistance = From };

    public static DriverLook Dressed(int look) => look < Looks ? DriverLook.Stranger(look) : WorkClothes.Mechanic(look);

    static SceneryModel[] MakeAll(float seat) => [.. Enumerable.Range(0, Looks + Workers).Select(number => Make(number, seat))];

    static SceneryModel Make(int number, float seat)
    {
        var look = Dressed(number);
        return Form(look, seat, isFar: false) with
        {
            DetailDistance = FewerFrom,
            SimplifiedModel = Form(look, seat, isFar: true),
            MaxDistance = seat > 0f ? AloneTo : StandingTo,
        };
    }

    static SceneryModel Form(DriverLook look, float seat, bool isFar)
    {
        var human = look.IsWoman ? Human.Woman : Human.Man;
        var (hair, shirt, trousers, shoes) = (
            Wardrobe.ColorOf(look.Clothes[0]),
            Wardrobe.ColorOf(look.Clothes[1]),
            Wardrobe.ColorOf(look.Clothes[2]),
            Wardrobe.ColorOf(look.Clothes[3])
        );
        const int rings = 3; // With two, bodies would be diamonds.
        var (builder, sides) = (new MeshBuilder("Cloth"), isFar ? 3 : 6);
        // Offset from the standing to the sitting body.
        var down = seat > 0f ? new Vector3(0f, seat + SittingMotion.HipsAboveSeat - human.Hip.Y, -SittingMotion.HipsBehind) : default;
        foreach (var side in (float[])[-1f, 1f])
        {
            var mirror = new Vector3(side, 1f, 1f);
            var (hip, foot) = (human.Hip * mirror + down, human.Ankle * mirror);
            var knee = seat > 0f ? foot + new Vector3(0.02f * side, human.Knee.Y - human.Ankle.Y, 0.05f) : human.Knee * mirror;
            builder.Color = trousers;
            builder.Tube([hip, knee, foot], 0.068f, sides);
            builder.Color = shoes;
            if (!isFar)
                builder.Box(foot + new Vector3(0f, -0.035f, 0.06f), new(0.09f, 0.09f, 0.26f));
            var shoulder = human.Shoulder * mirror + down;
            var elbow = shoulder + new Vector3(0.06f * side, -0.26f, seat > 0f ? 0.02f : -0.03f);
            var wrist = seat > 0f ? knee + new Vector3(-0.02f * side, 0.1f, -0.12f) : elbow + new Vector3(0.01f * side, -0.25f, 0.07f);
            builder.Color = shirt;
            builder.Tube([shoulder, elbow, wrist], 0.043f, isFar ? 3 : 5);
            builder.Color = look.Skin;
            if (!isFar)
                builder.Box(wrist + new Vector3(0f, seat > 0f ? 0f : -0.06f, 0.03f), new(0.06f, seat > 0f ? 0.05f : 0.14f, 0.09f));
        }
        builder.Color = shirt;
        builder.Pod(new Vector3(0f, 1.2f, -0.01f) + down, new(human.Shoulder.X * 2f + 0.05f, 0.66f, 0.25f), 3f, sides + 2, rings);
        builder.Color = look.Skin;
        if (!isFar)
            builder.Tube([new Vector3(0f, 1.46f, -0.02f) + down, new Vector3(0f, 1.6f, -0.01f) + down], 0.05f, 4);
        builder.Pod(new Vector3(0f, 1.65f, 0.01f) + down, new(0.17f, 0.28f, 0.2f), 2.3f, sides + 1, rings);
        builder.Color = hair;
        builder.Pod(new Vector3(0f, 1.725f, -0.02f) + down, new(0.2f, 0.2f, 0.22f), 2.3f, sides + 1, rings);
        return SceneryModel.From("Plain figure", builder);
    }
}
