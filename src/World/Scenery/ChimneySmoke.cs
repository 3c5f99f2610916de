using System.Numerics;

namespace ZarnWorld;

/// <summary>A plume of smoke in still air. It's a single flat picture, so the caller must keep it turned toward the camera.</summary>
public static class ChimneySmoke
{
    const float Width = 19f;
    const float Height = 36f;
    const int Pixels = 128;
    const int Puffs = 26;

    static readonly Lazy<SceneryModel> plume = new(Make);

    /// <param name="top">The chimney's top.</param>
    public static SceneObject Place(Transform parent, Vector3 top)
    {
        var smoke = new SceneObject(plume.Value.Name, parent);
        smoke.Transform.Position = top;
        smoke.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = plume.Value.Mesh;
            r.SharedMaterials = plume.Value.Materials;
            r.CastsShadow = false;
            r.DetailOf = smoke.Transform;
            r.MaxDistance = 1400f;
        });
        return smoke;
    }

    static SceneryModel Make()
    {
        var builder = new MeshBuilder("Smoke");
        builder.Panel(
            new(-Width / 2f, -0.5f, 0f),
            new(-Width / 2f, Height, 0f),
            new(Width / 2f, Height, 0f),
            new(Width / 2f, -0.5f, 0f),
            Vector2.Zero,
            Vector2.One
        );
        var (mesh, _) = builder.Build("Smoke");
        return new(
            "Smoke",
            mesh,
            [
                new Material("Smoke")
                {
                    Kind = SurfaceKind.Transparent,
                    Texture = TextureCache.Get("Smoke", Paint),
                    Smoothness = 0f,
                },
            ]
        );
    }

    /// <summary>Paints puffs that grow and thin out as they rise.</summary>
    static PictureTexture Paint()
    {
        var (pixels, random) = (new byte[Pixels * Pixels * 4], new Random(3));
        var puffs = Enumerable
            .Range(0, Puffs)
            .Select(i =>
            {
                var age = i / (Puffs - 1f);
                var position = new Vector2(0.5f + 0.16f * age * MathF.Sin(age * 7f), 0.97f - 0.8f * age);
                return (
                    Place: position + 0.12f * age * new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f),
                    Radius: 0.06f + 0.2f * age,
                    Thickness: 0.6f * (1f - age) * (1f - 0.4f * age)
                );
            })
            .ToArray();
        for (var y = 0; y < Pixels; y++)
        for (var x = 0; x < Pixels; x++)
        {
            var at = new Vector2(x + 0.5f, y + 0.5f) / Pixels;
            var clear = 1f;
            foreach (var (position, radius, thickness) in puffs)
            {
                var share = 1f - Vector2.Distance(at, position) / radius;
                if (share > 0f)
                    clear *= 1f - thickness * share * share * (3f - 2f * share);
            }
            var i = (y * Pixels + x) * 4;
            pixels[i] = 226;
            pixels[i + 1] = 224;
            pixels[i + 2] = 220;
            pixels[i + 3] = (byte)(255f * (1f - clear));
        }
        return new(Pixels, Pixels, pixels) { Repeats = false };
    }
}
