using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A bridge pylon with fans of cables. It stands in the sea, astride a highway along z. Its origin is the middle of the road.
/// </summary>
public static class BridgePylon
{
    /// <summary>Distance from the middle of the road to the legs, in meters.</summary>
    const float Half = 10.6f;

    /// <summary>Height above the road, in meters.</summary>
    const float Height = 58f;

    /// <summary>Height of the legs' lower ends relative to the road, in meters. They are under water.</summary>
    const float Foot = -14f;

    /// <summary>Distance that the cables reach along the road in each direction, in meters.</summary>
    public const float Reach = 112f;

    const int Cables = 7;

    static readonly Color Red = new(0.74f, 0.24f, 0.17f);
    static readonly Color White = new(0.9f, 0.9f, 0.87f);
    static readonly Lazy<SceneryModel> model = new(() =>
        Make(Cables) with
        {
            SimplifiedModel = Make(0),
            DetailDistance = 650f,
            CastsShadow = false,
        }
    );

    public static SceneryModel Model => model.Value;

    static SceneryModel Make(int cables)
    {
        var builder = new MeshBuilder("Paint") { Color = Red };
        foreach (var up in (float[])[-2.8f, Height * 0.5f, Height - 4f])
            builder.Box(new(0f, up, 0f), new(2f * Half, 2.6f, 1.8f));
        foreach (var side in (float[])[-1f, 1f])
        {
            builder.Color = Red;
            builder.TaperedBox(new(side * Half, (Height + Foot) / 2f, 0f), new(2.6f, Height - Foot, 4f), new(0.7f, 0.55f));
            builder.Color = White;
            for (var i = 1; i <= cables; i++)
                foreach (var direction in (float[])[-1f, 1f])
                    builder.Rod(
                        new(side * (Half - 1.6f), -0.6f, direction * Reach * i / cables),
                        new(side * Half, Height - 2f - 3f * (cables - i), 0f),
                        0.16f,
                        0.22f
                    );
        }
        return SceneryModel.From("Bridge pylon", builder);
    }
}
