/*
 * Puts together a scene that shows the engine's drawing features. Definition hands Build to
 * whoever loads the scene, and Build creates the sun and the main camera, then calls one method
 * for each group of objects. BuildMap has to run after the main camera exists, because it hides
 * the map's marker from the cameras it finds. Plane and Show are shared helpers: the first adds a
 * flat rectangle to a mesh, the second turns a mesh into a visible object.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Everything the engine can draw, at a gas station late in the afternoon.</summary>
static partial class DrawingScene
{
    /// <summary>Layer that only the map camera sees.</summary>
    const int MapLayer = 20;

    /// <summary>
    /// Values not listed here stay as they are at noon.
    /// </summary>
    static readonly TimeOfDay LateAfternoon = TimeOfDay.Noon with
    {
        Sun = new(24f, -55f),
        SunColor = new(1f, 0.86f, 0.68f),
        SunIntensity = 2f,
        SkyTop = new(0.2f, 0.36f, 0.68f),
        Horizon = new(0.86f, 0.8f, 0.74f),
        Ambient = 1f,
        Darkness = 0.7f,
    };

    public static readonly SceneDefinition Definition = new("drawing", Build);

    static void Build()
    {
        LateAfternoon.Apply(new SceneObject("Sun").AddComponent<Light>());

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.FieldOfView = 48f);
        camera.AddComponent<SwayingCamera>(s => (s.Place, s.Target) = (new(3.2f, 1.75f, -9.2f), new(0.15f, 1.15f, 0.6f)));

        BuildGround();
        BuildStation();
        BuildCars();
        BuildGlassAndFence();
        BuildEffects();
        BuildMap();
    }

    static void BuildGround()
    {
        var ground = new MeshBuilder("Asphalt");
        Plane(ground, 0f, 30f, 26f, tile: 4f);
        ground.Slot("Grass");
        // The grass also runs beneath the asphalt, 4 cm lower, because two surfaces at the same
        // height would flicker.
        Plane(ground, -0.04f, 500f, 500f, tile: 5f);
        ground.Slot("Line");
        // Five lines, 12 cm wide and 3.2 m apart, 1 cm above the asphalt so that they stay
        // visible. Their corners follow the same order as in Plane, which makes them face upward.
        for (var i = 0; i < 5; i++)
            ground.Face(
                new(-9f + i * 3.2f, 0.01f, 2f),
                new(-9f + i * 3.2f, 0.01f, 7f),
                new(-8.88f + i * 3.2f, 0.01f, 7f),
                new(-8.88f + i * 3.2f, 0.01f, 2f)
            );
        var (mesh, slots) = ground.Build("Ground");
        // Materials are matched to the parts of the mesh by position, so they are made from the
        // slots in the order that Build returned.
        var shown = Show("Ground", mesh, default, [.. slots.Select(GroundMaterials.For)]);
        shown.IsStatic = true;
        shown.CastsShadow = false;

        // The fixed seed puts the trees in the same places on every run. Each tree draws angle,
        // distance, kind and size in this order, so one more or one fewer draw changes all trees
        // after it.
        var random = new Random(4);
        for (var i = 0; i < 90; i++)
        {
            // Distances are spread evenly from 34 to 164 m. A ring farther out is larger but gets
            // no more trees, so the wood thins out with distance.
            var (angle, distance) = (random.NextSingle() * 360f, 34f + random.NextSingle() * 130f);
            var position = Vector3.Transform(new(0f, 0f, distance), Rotations.FromEuler(0f, angle, 0f));
            var plants = i % 3 == 0 ? Trees.Conifers : Trees.Broadleaves;
            plants[random.Next(plants.Length)].Place(null, position, angle, 0.8f + random.NextSingle() * 0.6f);
        }
    }

    static void BuildCars()
    {
        Park("car16", new(-0.6f, 0f, -0.9f), 128f);
        Park("car19", new(-7.4f, 0f, 4.4f), 180f);
        Park("car44", new(-4.2f, 0f, 4.6f), 180f);
        Park("car35", new(5.9f, 0f, 5.5f), 215f);

        static void Park(string id, Vector3 position, float heading) =>
            CarModels.Build(id).Transform.SetPositionAndRotation(position, Rotations.FromEuler(0f, heading, 0f));
    }

    /// <summary>A map in the corner of the window, drawn by a camera of its own, with a marker that only this camera sees.</summary>
    static void BuildMap()
    {
        var picture = new RenderTexture(256, 256);
        var above = new SceneObject("Map camera");
        above.Transform.SetPositionAndRotation(new(0f, 60f, 1f), Rotations.FromEuler(90f, 0f, 0f));
        above.AddComponent<Camera>(c =>
        {
            // Makes this camera draw into the picture instead of the window. The loop below also
            // tells it from the other cameras by this target.
            c.Target = picture;
            c.OrthographicSize = 14f;
            c.Background = CameraBackground.Color;
            c.BackgroundColor = new(0.12f, 0.15f, 0.12f);
        });

        var arrow = new MeshBuilder { Color = new(1f, 0.45f, 0.1f) };
        // The two triangles share the edge from the tip to the notch at the back. The arrow points
        // along +z, and its corners are ordered to face upward, toward the map camera.
        arrow.Face(new(0f, 0f, 1.6f), new(1f, 0f, -1f), new(0f, 0f, -0.4f));
        arrow.Face(new(0f, 0f, 1.6f), new(0f, 0f, -0.4f), new(-1f, 0f, -1f));
        // Has the x and z of the main camera's Place, so it marks the middle of the sway and
        // doesn't follow it. The height of 20 m puts it above the station's roof and below the map
        // camera at 60 m.
        var marker = Show("Marker", arrow.Build("Marker").Mesh, new(3.2f, 20f, -9.2f), new Material("Marker") { Kind = SurfaceKind.Unlit });
        marker.SceneObject.Layer = MapLayer;
        marker.CastsShadow = false;
        // Clears bit 20 in the mask of each camera that draws to the window. The map camera has a
        // target and keeps the bit. A camera created after this loop isn't changed by it.
        foreach (var camera in SceneObject.FindAll<Camera>(includeInactive: true))
            if (!camera.Target)
                camera.LayerMask &= ~(1 << MapLayer);

        var canvas = Kit.Canvas("Interface", takesFocus: false);
        var frame = Kit.Panel(canvas, "Map").Sized(270f, 270f).At(1f, 1f, -28f, -28f);
        var map = SceneObject.NewRect("Picture", frame.Transform).AddComponent<Image>(i => (i.Texture, i.CornerRadius) = (picture, 18f));
        map.FillingAll(6f);
    }

    static void Plane(MeshBuilder builder, float height, float halfWidth, float halfLength, float tile)
    {
        // Texture coordinates come from the position, so tile is the length of one repeat in
        // meters: the asphalt's 60 m at tile 4 give 15 repeats.
        int At(float x, float z) => builder.Vertex(new(x, height, z), Vector3.UnitY, new(x / tile, z / tile));
        builder.Quad(At(-halfWidth, -halfLength), At(-halfWidth, halfLength), At(halfWidth, halfLength), At(halfWidth, -halfLength));
    }

    /// <summary>
    /// Returns the renderer so that the caller can still turn the object or switch off its shadow.
    /// Vertices are relative to position; meshes already built in scene coordinates, such as the
    /// ground, pass default.
    /// </summary>
    static MeshRenderer Show(string name, Mesh mesh, Vector3 position, params Material[] materials) =>
        new SceneObject(name) { Transform = { Position = position } }.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterials) = (mesh, materials)
        );
}
