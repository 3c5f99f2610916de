/*
 * Sets up a driving ground with a light, obstacles beside the way ahead, a BareCar at the origin
 * and a camera that follows it. Build creates the car before its driver, visible body, camera
 * target, readout and named values, since they all refer to it. The ground and the obstacles pair
 * box colliders with meshes from Solids, while Dress derives the car's mesh from its colliders and
 * gives each wheel a separate object to show it.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A simple car to drive, with lines that show the forces on its wheels. The ground straight ahead is level and free of obstacles.
/// </summary>
public static class WheelsScene
{
    const float Side = 2000f;
    const float Tile = 10f;
    /// <summary>
    /// Tiles along each side, so 800 m by 800 m are drawn, while the ground's collider spans 2,000
    /// m.
    /// </summary>
    const float DrawnTiles = 80f;

    public static readonly SceneDefinition Definition = new("wheels", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun");
        sun.Transform.LocalEulerAngles = new(50f, -40f, 0f);
        sun.AddComponent<Light>(l => l.Intensity = 1.5f);

        BuildGround();
        var concrete = new Material("Concrete") { Color = new(0.75f, 0.72f, 0.66f), Smoothness = 0.1f };
        // Its centre is at half its height, so the kerb stands 12 cm above the ground. It ends at
        // x = -10.5 and the bumps begin at x = 10, which keeps the way ahead clear.
        Block("Kerb", new(-12f, 0.06f, 40f), new(3f, 0.12f, 12f), 0f, concrete);
        // The 12 degree tilt moves each end of the 16 m slab by 8 * sin 12° = 1.7 m, so the low
        // end sinks below the ground and leaves no step to climb.
        Block("Ramp", new(-25f, 0.6f, 60f), new(8f, 0.4f, 16f), -12f, concrete);
        // Eight bumps, 4 m apart, from z = 20 to z = 48. Each rises to 0.02 + 0.04 = 0.06 m.
        for (var i = 0; i < 8; i++)
            Block("Bump", new(14f, 0.02f, 20f + i * 4f), new(8f, 0.08f, 0.6f), 0f, concrete);

        var car = BareCar.Create("Car", Vector3.Zero, Quaternion.Identity);
        car.SceneObject.AddComponent<BareCarDriver>(d => d.Car = car);
        Dress(car);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>();
        camera.AddComponent<ChaseCamera>(c => c.Target = car.Transform);
        // The readout drops the sign, so reversing at 10 m/s also shows 36 km/h, while the named
        // value "speed" keeps it.
        Readout.Add(() => $"{MathF.Abs(car.ForwardSpeed) * 3.6f:F0} km/h\n<size=22>arrows or WASD, space brakes, R resets</size>");
        Game.Current.NamedValues.Offer("speed", car, () => car.ForwardSpeed);
        Game.Current.NamedValues.Offer("x", car, () => car.Body.Position.X);
        Game.Current.NamedValues.Offer("z", car, () => car.Body.Position.Z);
    }

    /// <summary>Lays level tiles as far as the eye can see.</summary>
    internal static void BuildGround()
    {
        var ground = new SceneObject("Ground");
        // The box is 1 m thick and centred 0.5 m down, which puts its top at y = 0, level with the
        // drawn tiles.
        ground.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(Side, 1f, Side)));
        var tiles = new Solids();
        for (var i = 0; i < DrawnTiles * DrawnTiles; i++)
        {
            // Tile 85 gives x = 1 and z = 5. Their sum is even, so it gets the first color, and
            // its neighbours get the other.
            var (x, z) = (MathF.Floor(i / DrawnTiles), i % DrawnTiles);
            tiles.Paint((x + z) % 2f == 0f ? new(0.36f, 0.38f, 0.4f) : new(0.42f, 0.44f, 0.46f));
            // Half of the tiles lie on either side in x, but just a quarter lie behind the origin
            // in z, because the car starts there facing forward.
            tiles.Floor(new((x - DrawnTiles / 2f) * Tile, 0f, (z - DrawnTiles / 4f) * Tile), Tile, Tile);
        }
        var mesh = tiles.Build("Ground");
        ground.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterial = new Material("Ground") { Smoothness = 0.1f };
            r.IsStatic = true;
            r.CastsShadow = false;
        });
    }

    static void Block(string name, Vector3 position, Vector3 size, float pitch, Material material)
    {
        var block = new SceneObject(name);
        block.Transform.SetPositionAndRotation(position, Rotations.FromEuler(pitch, 0f, 0f));
        block.AddComponent<BoxCollider>(c => c.Size = size);
        var mesh = new Solids().Box(default, size).Build(name);
        block.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.IsStatic) = (mesh, material, true));
    }

    /// <summary>
    /// Uses each collider's center as it stands, which relies on the boxes sitting on the car's
    /// root object, where BareCar.Create puts them.
    /// </summary>
    static void Dress(BareCar car)
    {
        var body = new Solids();
        // The visible body is narrower than the colliders, to keep the wheels visible.
        foreach (var box in car.GetComponentsInChildren<BoxCollider>(includeInactive: true))
            body.Box(box.Center, box.Size * new Vector3(0.6f, 1f, 1f));
        var mesh = body.Build("Body");
        car.SceneObject.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                mesh,
                new Material("Paint")
                {
                    Kind = SurfaceKind.Paint,
                    Color = new(0.9f, 0.45f, 0.1f),
                    Smoothness = 0.8f,
                }
            )
        );

        var tire = new Material("Tyre") { Color = new(0.12f, 0.12f, 0.13f), Smoothness = 0.2f };
        foreach (var wheel in car.Wheels)
        {
            // Has no parent, because WheelView sets its world position and rotation from the wheel
            // in each late frame.
            var view = new SceneObject($"View of {wheel.Name}");
            view.AddComponent<WheelView>(v => v.Wheel = wheel);
            var disc = new SceneObject("Disc", view.Transform);
            // The drum is built upright, from y = -0.11 to 0.11, so a quarter turn about z lays
            // its axis along the axle.
            disc.Transform.LocalEulerAngles = new(0f, 0f, 90f);
            // Few sides, to make the rotation visible.
            var drum = new Solids().Cylinder(new(0f, -0.11f, 0f), wheel.Radius, 0.22f, 10).Build("Wheel");
            disc.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (drum, tire));
        }
    }
}
