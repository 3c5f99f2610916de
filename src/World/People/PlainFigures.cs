using System.Numerics;

namespace ZarnWorld;

/// <summary>Strangers who keep still, of few triangles, in the same clothes: nobody tells them from real ones across a street.</summary>
public static class PlainFigures
{
    /// <summary>So many different strangers there are, and behind them so many in work clothes.</summary>
    public const int Looks = 12,
        Workers = 4;

    /// <summary>Metres: nearer by one sees that they don't breathe, and a real one takes the place.</summary>
    public const float From = 11f;

    /// <summary>
    /// How far a group that stands together is drawn as people, from where on a picture is enough; and who sits or stands alone, who is
    /// too small then.
    /// </summary>
    public const float StandingTo = 60f,
        AloneTo = 130f;
    const float FewerFrom = 20f; // Triangles.

    static readonly Lazy<SceneryModel[]> standing = new(static () => MakeAll(seat: 0f)),
        sitting = new(static () => MakeAll(StreetFurniture.ChairHeight));

    /// <summary>Looks to +z and stands in the middle, or has his feet there before a chair.</summary>
    public static SceneryModel Of(int look, bool sits) => (sits ? sitting : standing).Value[look];

    public static DriverLook Dressed(int look) => look < Looks ? DriverLook.Stranger(look) : WorkClothes.Mechanic(look);

    static SceneryModel[] MakeAll(float seat) => [.. Enumerable.Range(0, Looks + Workers).Select(who => Make(who, seat))];

    static SceneryModel Make(int who, float seat)
    {
        var look = Dressed(who);
        return Form(look, seat, isFar: false) with
        {
            SeenFrom = From,
            NearTo = FewerFrom,
            FromAfar = Form(look, seat, isFar: true),
            SeenTo = seat > 0f ? AloneTo : StandingTo,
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
        var (builder, sides, rings) = (new MeshBuilder("Cloth"), isFar ? 3 : 6, isFar ? 2 : 3);
        // From where he stands to where he sits.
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
