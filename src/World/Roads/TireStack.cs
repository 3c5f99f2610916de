using System.Numerics;

namespace ZarnWorld;

/// <summary>A barrier of painted tires: four stacks in a row along z.</summary>
static class TireStack
{
    public const float Radius = 0.33f;
    public const float RowLength = StacksPerRow * 2f * Radius;
    const float TireHeight = 0.24f;
    const int Tires = 4;
    const int StacksPerRow = 4;
    const int Sides = 9;

    static readonly Lazy<SceneryModel> red = new(() => Make(new(0.75f, 0.16f, 0.13f)));
    static readonly Lazy<SceneryModel> white = new(() => Make(new(0.88f, 0.88f, 0.86f)));

    public static SceneryModel RedRow => red.Value;
    public static SceneryModel WhiteRow => white.Value;

    static SceneryModel Make(Color color)
    {
        const float height = Tires * TireHeight;
        var (near, far) = (new MeshBuilder("Paint"), new MeshBuilder("Paint"));
        for (var stack = 0; stack < StacksPerRow; stack++)
        {
            far.Place = Matrix4x4.CreateTranslation(0f, 0f, (stack + 0.5f) * 2f * Radius - RowLength / 2f);
            near.Place = Matrix4x4.CreateRotationZ(MathF.PI / 2f) * far.Place;
            near.Color = color;
            for (var tire = 0; tire < Tires; tire++)
            {
                var low = tire * TireHeight;
                near.Lathe(
                    [new(low, Radius * 0.86f), new(low + TireHeight / 2f, Radius), new(low + TireHeight, Radius * 0.86f)],
                    Sides,
                    creaseDegrees: 60f
                );
            }
            near.Color = color * 0.55f;
            near.Lathe([new(height, Radius * 0.86f), new(height - 0.1f, 0f)], Sides);

            // From afar, each stack needs only two faces on either side.
            far.Color = color * 0.93f;
            foreach (var hand in (float[])[-1f, 1f])
            {
                Vector3 before = new(0.1f * hand, 0f, -Radius * hand);
                Vector3 middle = new(Radius * hand, 0f, 0f);
                Vector3 after = new(0.1f * hand, 0f, Radius * hand);
                Vector3 up = new(0f, height, 0f);
                far.Face(before, before + up, middle + up, middle);
                far.Face(middle, middle + up, after + up, after);
            }
            far.Color = color * 0.7f;
            far.Face(
                new(-Radius, height, 0f),
                new(-0.1f, height, Radius),
                new(0.1f, height, Radius),
                new(Radius, height, 0f),
                new(0.1f, height, -Radius),
                new(-0.1f, height, -Radius)
            );
        }
        var solid = new Bounds(new(0f, height / 2f, 0f), new(Radius * 2f, height, RowLength));
        return SceneryModel.From("Tires", near, solid) with
        {
            StandsInRow = true,
            SimplifiedModel = SceneryModel.From("Tires", far, solid),
            DetailDistance = 28f,
            MaxDistance = 300f,
        };
    }
}
