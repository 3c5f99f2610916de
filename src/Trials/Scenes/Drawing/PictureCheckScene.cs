using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Plain squares whose colors on the screen are known, for a test to compare. One unit is a tenth of the picture's height.
/// </summary>
static class PictureCheckScene
{
    public static readonly SceneDefinition Definition = new("picture-check", Build);

    static readonly Color Back = new(0.2f, 0.2f, 0.2f);

    static void Build()
    {
        // At this distance, ten units fill the picture's height.
        const float fieldOfView = 20f;
        var distance = 5f / MathF.Tan(fieldOfView * MathF.PI / 360f);
        Camera(new(0f, 0f, -distance), c =>
        {
            c.FieldOfView = fieldOfView;
            c.LayerMask = ~(1 << 20);
            c.FollowDistance = distance;
        });
        BuildNearCamera(-distance + 2f);

        Square(new(6f, 3f, 0f), Color.Red);

        // The picture of another camera, shown on a square: red above green.
        var picture = new RenderTexture(64, 64);
        Camera(new(0f, 500f, -2f), c => (c.Target, c.OrthographicSize) = (picture, 1f));
        Square(new(0f, 501f, 0f), Color.Red);
        Square(new(0f, 499f, 0f), Color.Green);
        Square(new(-6f, 3f, 0f), Color.White).Texture = picture;

        // Created from front to back on purpose, to test the sorting of transparent surfaces: the black pane is farther away.
        Square(new(0f, 3f, -0.5f), new(1f, 1f, 1f, 0.5f), SurfaceKind.UnlitTransparent);
        Square(new(0f, 3f, -0.25f), new(0f, 0f, 0f, 0.5f), SurfaceKind.UnlitTransparent);
        Square(new(0f, 3f, 0f), Color.Blue);

        Square(new(3f, 3f, 0f), new(0.25f, 0.25f, 0.25f), SurfaceKind.Additive);
        Square(new(-3f, 3f, 0f), Color.Red, SurfaceKind.Cutout).Texture = new PictureTexture(2, 1, [255, 255, 255, 255, 255, 255, 255, 0])
        {
            Repeats = false,
            HasMipmaps = false,
        };

        Square(new(-7f, -3f, 0f), Color.White).Texture = FineChecks();

        BuildShadow();
        var canvas = Kit.Canvas("Interface", takesFocus: false);
        Kit.Fill(canvas, "Veil", new(1f, 1f, 1f, 0.5f)).Filling(left: 1620f);
    }

    /// <summary>Black and white checks smaller than a pixel on the screen, which must look evenly gray.</summary>
    static PictureTexture FineChecks()
    {
        const int size = 512;
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
            pixels.AsSpan(i * 4, 4).Fill((i + i / size) % 2 == 0 ? byte.MaxValue : (byte)0);
        return new(size, size, pixels);
    }

    /// <summary>A leaf that covers the upper half of the picture unless it fades out, and a small piece of a wall at the left edge.</summary>
    static void BuildNearCamera(float z)
    {
        var shape = new MeshBuilder();
        shape.Face(new(-1f, 0.05f, z), new(-1f, 1f, z), new(1f, 1f, z), new(1f, 0.05f, z));
        var leaf = shape.Build("Leaf").Mesh;
        leaf.Passable = [.. leaf.Vertices.Select(static _ => true)];
        shape = new();
        shape.Face(new(-0.64f, -0.05f, z), new(-0.64f, 0.02f, z), new(-0.58f, 0.02f, z), new(-0.58f, -0.05f, z));
        foreach (var mesh in (Mesh[])[leaf, shape.Build("Wall").Mesh])
            new SceneObject(mesh.Name).AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (mesh, new Material("Near")));
    }

    /// <summary>A wall in the sun with a plate in front of it. The plate's shadow falls to the right.</summary>
    static void BuildShadow()
    {
        new SceneObject("Sun") { Transform = { Rotation = Rotations.FromEuler(0f, 45f, 0f) } }.AddComponent<Light>();
        Square(new(0f, -2.5f, 0f), Color.White, SurfaceKind.Solid, width: 10f);
        Square(new(-2f, -2.5f, -2f), Color.White, SurfaceKind.Solid, width: 1f);
    }

    static void Camera(Vector3 position, Action<Camera> setUp) =>
        new SceneObject("Camera") { Transform = { Position = position } }.AddComponent<Camera>(c =>
        {
            c.Background = CameraBackground.Color;
            c.BackgroundColor = Back;
            setUp(c);
        });

    static Material Square(Vector3 center, Color color, SurfaceKind kind = SurfaceKind.Unlit, float width = 2f)
    {
        var shape = new MeshBuilder();
        var (x, y) = (new Vector3(width / 2f, 0f, 0f), Vector3.UnitY);
        shape.Face(-x - y, -x + y, x + y, x - y);
        var material = new Material("Square") { Kind = kind, Color = color };
        new SceneObject("Square") { Transform = { Position = center } }.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (shape.Build("Square").Mesh, material)
        );
        return material;
    }
}
