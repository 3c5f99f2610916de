using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A car in traffic: the model of a parked car, with lamps, their light on the road, and rims that rotate with the wheels.
/// </summary>
public sealed class TrafficCarModel
{
    /// <summary>Distance, in meters, beyond which a moving car isn't drawn.</summary>
    public const float MaxDistance = 260f;

    /// <summary>Distance, in meters, beyond which the rims don't rotate.</summary>
    const float WheelRotationDistance = 45f;

    /// <summary>Distance, in meters, beyond which the car casts no shadow.</summary>
    const float ShadowDistance = 40f;

    /// <summary>Distance, in meters, beyond which plain boxes replace the lamps.</summary>
    const float PlainLampDistance = 16f;

    static readonly Lazy<TrafficCarModel[]> all = new(static () =>
        [.. ParkedCars.Models.Select(static model => new TrafficCarModel(model))]
    );

    readonly SceneryModel body;
    readonly SceneryModel lamps;
    readonly SceneryModel nearLamps;
    readonly SceneryModel beam;
    readonly SceneryModel brakes;
    readonly SceneryModel rim;
    readonly Vector3[] wheels;
    readonly float wheelRadius;

    public static TrafficCarModel[] All => all.Value;

    public string CarId => body.Name;

    public Bounds Solid => body.Solid!.Value;

    TrafficCarModel(SceneryModel body)
    {
        var shape = new CarShape(CarModels.Data(body.Name));
        this.body = body;
        lamps = MakeLamps(body.Name);
        nearLamps = MakeNearLamps(body.Name);
        beam = MakeBeam(Solid);
        brakes = MakeBrakes(body.Name);
        wheelRadius = shape.Data.Wheels.Radius;
        rim = MakeRim(shape.Data.Wheels.Rim * WheelMeshes.Inch / 2f);
        const float offset = 0.006f; // In front of the rim that is part of the model.
        wheels = [Outside(shape.FrontWheel, shape.Data.Wheels.Width), Outside(shape.RearWheel, shape.RearWheelWidth)];

        static Vector3 Outside(Vector3 wheel, float width) => wheel with { X = MathF.Abs(wheel.X) + width / 2f + offset };
    }

    /// <summary>The parts of a placed car that change while it drives: the rotating rims and the brake lights.</summary>
    public sealed record Parts(Transform[] Wheels, MeshRenderer Brakes, float WheelRadius)
    {
        /// <param name="angle">Rotation of the wheels about their axles, in radians.</param>
        public void Turn(float angle)
        {
            for (var i = 0; i < Wheels.Length; i++)
                Wheels[i].LocalRotation =
                    Quaternion.CreateFromAxisAngle(Vector3.UnitX, angle) * (i % 2 == 0 ? Quaternion.Identity : toRight);
        }

        static readonly Quaternion toRight = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    }

    public Parts Show(SceneObject car)
    {
        foreach (var (level, from, to) in (body with { MaxDistance = MaxDistance }).Levels)
            Add(car, level, from, to, casts: from < ShadowDistance);
        Add(car, lamps, PlainLampDistance, MaxDistance, casts: false);
        Add(car, nearLamps, 0f, PlainLampDistance, casts: false);
        Add(car, beam, 0f, MaxDistance, casts: false);
        var turning = new Transform[2 * wheels.Length];
        for (var i = 0; i < turning.Length; i++)
        {
            var wheel = new SceneObject("Rim", car.Transform);
            wheel.Transform.LocalPosition = wheels[i / 2] * new Vector3(i % 2 == 0 ? -1f : 1f, 1f, 1f);
            Add(wheel, rim, 0f, WheelRotationDistance, casts: false);
            turning[i] = wheel.Transform;
        }
        return new(turning, Add(car, brakes, 0f, MaxDistance, casts: false), wheelRadius);
    }

    static MeshRenderer Add(SceneObject holder, SceneryModel model, float from, float to, bool casts) =>
        holder.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = model.Mesh;
            r.SharedMaterials = model.Materials;
            r.DetailOf = holder.Transform;
            r.MinDistance = from;
            r.MaxDistance = to;
            r.CastsShadow = casts;
        });

    /// <summary>Makes a plain box at each of the car's own lamps, for long distances.</summary>
    static SceneryModel MakeLamps(string carId)
    {
        var builder = new MeshBuilder("Lamp");
        AddBoxes(nameof(Finish.HeadLamp), 0.12f);
        builder.Slot("Neon red");
        AddBoxes(nameof(Finish.TailLamp), 0.1f);
        return SceneryModel.From("Traffic lamps", builder);

        void AddBoxes(string finish, float height)
        {
            var (mesh, slots) = CarModels.Level(carId, CarPieces.Middle);
            var part = Array.IndexOf(slots, finish);
            if (part < 0)
                return;
            var corners = mesh.Submeshes[part].Select(index => mesh.Vertices[index]).ToLookup(static corner => corner.X > 0f);
            foreach (var side in corners)
            {
                // Not wider than the lamp, or the box sticks out at the side of the car.
                var (left, right) = (side.Min(static corner => corner.X), side.Max(static corner => corner.X));
                var middle = side.Aggregate(Vector3.Add) / side.Count();
                builder.Box(middle with { X = (left + right) / 2f }, new(right - left, height, 0.1f));
            }
        }
    }

    /// <summary>Makes lamps in the shape of the car's own, for short distances.</summary>
    static SceneryModel MakeNearLamps(string carId)
    {
        const float offset = 0.008f;
        var builder = new MeshBuilder("Lamp");
        CopyLamps(builder, carId, nameof(Finish.HeadLamp), offset);
        CopyLamps(builder.Slot("Tail lamp"), carId, nameof(Finish.TailLamp), offset);
        return SceneryModel.From("Traffic lamps near by", builder);
    }

    /// <summary>Adds a copy of the body's own lamps.</summary>
    /// <param name="offset">Distance in front of the original lamps, in meters.</param>
    static void CopyLamps(MeshBuilder builder, string carId, string finish, float offset)
    {
        var (mesh, slots) = CarModels.Level(carId, CarPieces.Middle);
        var part = Array.IndexOf(slots, finish);
        if (part < 0)
            return;
        var triangles = mesh.Submeshes[part];
        for (var i = 0; i < triangles.Length; i += 3)
            builder.Triangle(Corner(triangles[i]), Corner(triangles[i + 1]), Corner(triangles[i + 2]));

        int Corner(int index) => builder.Vertex(mesh.Vertices[index] + offset * mesh.Normals[index], mesh.Normals[index]);
    }

    /// <summary>Makes the light of the headlamps on the road.</summary>
    static SceneryModel MakeBeam(Bounds solid)
    {
        const float wide = 3.4f;
        const float far = 15f;
        const float overGround = 0.07f;
        var builder = new MeshBuilder("Lamplight") { Color = Color.White * 0.55f };
        var near = solid.Max.Z - 1f;
        builder.Quad(
            Corner(-wide, near, 0f, 0f),
            Corner(-wide, near + far, 0f, 1f),
            Corner(wide, near + far, 1f, 1f),
            Corner(wide, near, 1f, 0f)
        );
        return SceneryModel.From("Traffic beam", builder);

        int Corner(float x, float z, float u, float v) => builder.Vertex(new(x, overGround, z), Vector3.UnitY, new(u, v));
    }

    static SceneryModel MakeBrakes(string carId)
    {
        const float offset = 0.016f;
        var builder = new MeshBuilder("Brake light");
        CopyLamps(builder, carId, nameof(Finish.TailLamp), offset);
        return SceneryModel.From("Traffic brakes", builder);
    }

    /// <summary>Makes five spokes in front of a dark disc. The rim faces left.</summary>
    static SceneryModel MakeRim(float radius)
    {
        const int spokes = 5;
        const float halfSpoke = 0.035f;
        const float hub = 0.03f;
        var builder = new MeshBuilder("Rim") { Color = new(0.06f, 0.06f, 0.065f) };
        builder.Disc(default, Vector3.UnitZ, Vector3.UnitY, radius, sides: 10);
        builder.Color = new(0.62f, 0.63f, 0.65f);
        for (var i = 0; i < spokes; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / spokes);
            var (outward, aside) = (new Vector3(0f, sin, cos), new Vector3(0f, cos, -sin));
            builder.Quad(At(hub, -1f), At(radius, -1f), At(radius, 1f), At(hub, 1f));

            int At(float far, float side) =>
                builder.Vertex(outward * far + aside * (side * halfSpoke) - 0.004f * Vector3.UnitX, -Vector3.UnitX);
        }
        return SceneryModel.From("Traffic rim", builder);
    }
}
