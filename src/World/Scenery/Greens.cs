using System.Numerics;

namespace ZarnWorld;

/// <summary>Lawns amid paving, and the graves on those of a church. For level ground only.</summary>
public static class Greens
{
    const float LawnWidth = 14f, LawnLength = 24f;

    static readonly Color Stone = new(0.72f, 0.69f, 0.62f), Granite = new(0.42f, 0.42f, 0.44f);
    static readonly Lazy<SceneryModel> lawn = new(MakeLawn), graves = new(MakeGraves);

    /// <summary>14 metres along x and 24 along z, within a kerb so low that nobody stumbles.</summary>
    public static SceneryModel Lawn => lawn.Value;
    /// <summary>A row of stones, 8 metres along x.</summary>
    public static SceneryModel Graves => graves.Value;

    static SceneryModel MakeLawn()
    {
        const float x = LawnWidth / 2f - 0.3f, z = LawnLength / 2f - 0.3f, kerb = 0.055f, grass = 0.075f, textureLength = 3.5f;
        var builder = new MeshBuilder("Concrete") { Color = Stone * 1.3f };
        builder.Block(Vector3.Zero, new(LawnWidth, 2f * kerb, LawnLength));
        builder.Slot("Grass").Color = Color.White;
        builder.Panel(new(-x, grass, -z), new(-x, grass, z), new(x, grass, z), new(x, grass, -z), Vector2.Zero,
            new Vector2(LawnWidth, LawnLength) / textureLength);
        var (mesh, slots) = builder.Build("Lawn");
        return new(mesh.Name, mesh, [.. slots.Select(GroundMaterials.For)]) { CastsShadow = false };
    }

    static SceneryModel MakeGraves()
    {
        const int stones = 5;
        var builder = new MeshBuilder("Paint");
        for (var i = 0; i < stones; i++)
        {
            var (x, height) = ((i - stones / 2) * 1.8f, 0.8f + i * 3 % 4 * 0.18f);
            builder.Color = Color.Lerp(Stone, Granite, i * 2 % stones / (stones - 1f));
            var isCross = i % 3 == 1;
            builder.Block(new(x, height / 2f, i % 2 * 0.2f), new(isCross ? 0.2f : 0.7f, height, 0.18f));
            if (isCross) builder.Block(new(x, height - 0.35f, i % 2 * 0.2f), new(0.7f, 0.2f, 0.16f));
        }
        return SceneryModel.From("Graves", builder, new(new(0f, 0.45f, 0.1f), new(8f, 0.9f, 0.4f))) with { SeenTo = 90f };
    }
}
