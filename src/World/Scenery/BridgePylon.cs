using System.Numerics;

namespace ZarnWorld;

/// <summary>Stands in the sea astride a motorway along z, and holds it by fans of cables. Its place is the road's middle.</summary>
public static class BridgePylon
{
    /// <summary>Metres: from the road's middle to the legs, over the road, and down into the water.</summary>
    const float Half = 10.6f,
        Height = 58f,
        Foot = -14f;

    /// <summary>Metres along the road that its cables reach, each way.</summary>
    public const float Reach = 112f;
    const int Cables = 7;

    static readonly Color Red = new(0.74f, 0.24f, 0.17f),
        White = new(0.9f, 0.9f, 0.87f);
    static readonly Lazy<SceneryModel> model = new(() => Make(Cables) with { FromAfar = Make(0), NearTo = 650f, CastsShadow = false });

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
                foreach (var way in (float[])[-1f, 1f])
                    builder.Rod(
                        new(side * (Half - 1.6f), -0.6f, way * Reach * i / cables),
                        new(side * Half, Height - 2f - 3f * (cables - i), 0f),
                        0.16f,
                        0.22f
                    );
        }
        return SceneryModel.From("Bridge pylon", builder);
    }
}
