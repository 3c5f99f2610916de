using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using Rigwork;
using Rigwork.Base;
using Rigwork.Core;
using Rigwork.VFX;
using ZarnNetwork;
using static Rigwork.Base.VehicleLight;

namespace ZarnTrials;

/// <summary>
/// What players notice of a car. Everything is read from the lamps, sounds, effects, and models that this game presents, never from what it
/// has received.
/// </summary>
/// <remarks>
/// A few things are only for the player's own game, so they aren't compared:
/// the faint marks of tires that brake without sliding, because each mark costs a mesh;
/// the turning of wheels that no camera sees;
/// interior lights that are far from the player, because only a few lights can shine at a time;
/// the light that flames cast on the road, for the same reason.
/// </remarks>
static class CarTraits
{
    /// <summary>Beginning of the names of an engine's clips. The engine speed follows.</summary>
    const string EngineLoop = "Loop_";

    /// <summary>Other cars slide a little more or less than in their driver's game, but never silently.</summary>
    const double MaxVolumeDifference = 0.3;

    /// <summary>Movement of a point on the tire, as a share of the radius, below which the wheel seems to stand still.</summary>
    const float MinRoll = 0.1f;

    /// <summary>Angle, in degrees, beyond which a door is open.</summary>
    const float OpenDoorAngle = 5f;

    /// <summary>Distance from a tire, in meters, within which a mark ends that the tire is leaving.</summary>
    const float MaxMarkDistance = 0.6f;

    /// <summary>Speed, in km/h, above which a car leaves marks, instead of standing on old ones.</summary>
    const float MinMarkingSpeed = 5f;

    /// <summary>Opacity up to which a mark may come from braking without a slide. Only the driver sees these.</summary>
    const float MaxBrakeMark = 0.32f;

    /// <summary>Distance from the player's own car, in meters, up to which interior lights are compared.</summary>
    const float MaxInteriorDistance = 40f;

    public static readonly Trait[] All =
    [
        Trait.Presence,
        new("was at", static car => car.Transform.Position) { Tolerance = 3.0 },
        new("headed for", static car => (double)car.Transform.EulerAngles.Y) { Unit = "°", Tolerance = 25.0 },
        new("had turning wheels", static car => IsWheelShown(car) ? Roll(car, Wheel(car)) : null)
        {
            Tolerance = MinRoll,
            IsMotion = true,
            Blinks = true,
        },
        new("had its front wheels at", static car => IsWheelShown(car) ? SteerAngle(car, Wheel(car)) : null)
        {
            Unit = "°",
            Tolerance = 10.0,
        },
        // ---- Lamps ----
        new("had its dipped headlights on", static car => HasHeadlight(car, HeadlightBehaviour.LowBeam)),
        new("had its high beam on", static car => HasHeadlight(car, HeadlightBehaviour.HighBeam)),
        new("had its tail lights on", static car => HasRearLight(car, RearLightBehaviour.Tail)),
        new("had its brake lights on", static car => HasRearLight(car, RearLightBehaviour.Brake)),
        new("had its reversing lights on", static car => HasRearLight(car, RearLightBehaviour.Reverse)),
        new("had its left indicators on", static car => Shines(car, static l => IsIndicator(l) && l.side == Side.Left)) { Blinks = true },
        new("had its right indicators on", static car => Shines(car, static l => IsIndicator(l) && l.side == Side.Right)) { Blinks = true },
        new("had its interior light on", static car =>
            IsNear(car) ? Shines(car, static l => l.type == VehicleLight.Type.InteriorLight) : null
        ),
        // ---- Effects ----
        new("burned nitro", static car => Emits(car, static name => name.StartsWith("Nitrous", StringComparison.Ordinal))),
        new("had smoking tires", static car => Emits(car.GetComponentsInChildren<VehicleWheel>())),
        new("left tire marks", static car => LeavesMarks(car)),
        new("let others drive through it", static car => IsPassable(car))
        {
            WhyElsewhere = "Cars that appear, lose their connection, or pass a resting player are passable at first.",
        },
        new("blinked", static car => !car.GetComponent<CarModel>()!.Body.Enabled) { Blinks = true },
        // ---- Sounds ----
        new("had its engine heard at", static car => EngineSpeed(car)) { Unit = "rpm", Tolerance = 900.0 },
        new("had tires rolling at a volume of", static car => Volume(car, "RollSFX")) { Tolerance = MaxVolumeDifference },
        new("had tires squealing at a volume of", static car => Volume(car, "SkidSFX")) { Tolerance = MaxVolumeDifference },
        new("had the wind heard at a volume of", static car => Volume(car, "WindSFX")) { Tolerance = MaxVolumeDifference },
        // ---- Looks ----
        new("had its body painted", static car => PaintOf(car, static model => model.BodyPaint)),
        new("had its rims painted", static car => PaintOf(car, static model => model.RimPaint)),
        new("had a license plate with the picture", static car => Plate(car)),
        new("had the parts", static car => Names(car.GetComponentsInChildren<FittedPart>().Select(static part => part.Name))),
        new("had an open door", static car =>
            car.GetComponent<CarModel>() is { } model && (IsOpen(model.DriverDoor) || IsOpen(model.PassengerDoor))
        ),
        new("had at the wheel", static car => Driver(car)),
    ];

    // ---- Wheels ----

    static Transform Wheel(NetworkIdentity car) => car.GetComponent<CarModel>()!.Wheels[0].Model;

    /// <summary>A game only turns the wheels of cars that its player can see.</summary>
    static bool IsWheelShown(NetworkIdentity car) => car.GetComponent<Vehicle>() is { IsInSight: true };

    static object Roll(NetworkIdentity car, Transform wheel) => car.Transform.InverseTransformDirection(wheel.Forward);

    /// <summary>Returns the direction of the axle, because the wheel also turns around it.</summary>
    static object SteerAngle(NetworkIdentity car, Transform wheel)
    {
        var axle = car.Transform.InverseTransformDirection(wheel.Right);
        return (double)(MathF.Atan2(-axle.Z, axle.X) * (180f / MathF.PI));
    }

    // ---- Lamps and effects ----

    static bool IsIndicator(VehicleLight lamp) =>
        lamp.type switch
        {
            VehicleLight.Type.Headlight => lamp.headlight == HeadlightBehaviour.Indicator,
            VehicleLight.Type.RearLight => lamp.rearLight == RearLightBehaviour.Indicator,
            _ => lamp.type == VehicleLight.Type.SideSignalLight,
        };

    static object HasHeadlight(NetworkIdentity car, HeadlightBehaviour kind) =>
        Shines(car, lamp => lamp.type == VehicleLight.Type.Headlight && lamp.headlight == kind);

    static object HasRearLight(NetworkIdentity car, RearLightBehaviour kind) =>
        Shines(car, lamp => lamp.type == VehicleLight.Type.RearLight && lamp.rearLight == kind);

    /// <summary>Interior lights are only lit near the player, because the number of lights is limited.</summary>
    static bool IsNear(NetworkIdentity car) =>
        VehicleManager.Instance?.PlayerVehicle.Alive() is { } own
        && Vector3.Distance(own.Transform.Position, car.Transform.Position) < MaxInteriorDistance;

    static object Shines(NetworkIdentity car, Predicate<VehicleLight> isWanted) =>
        Array.Exists(car.GetComponent<Vehicle>()!.Lights, lamp => isWanted(lamp) && lamp.IsOn && Glows(lamp));

    static bool Glows(VehicleLight lamp) =>
        lamp.emission switch
        {
            EmissionType.SwitchObjects => lamp.emissiveRenderer is { IsDestroyed: false, Enabled: true },
            EmissionType.Color => lamp.renderer.Alive()?.SharedMaterials[lamp.materialIndex] is { Emission: var light }
                && light != Color.Black,
            _ => lamp.source.Alive()?.GetComponent<Light>() is { Enabled: true },
        };

    static object Emits(NetworkIdentity car, Predicate<string> isWanted) =>
        Array.Exists(car.GetComponentsInChildren<ParticleSystem>(), cloud => cloud.IsPlaying && isWanted(cloud.Name));

    static object Emits(VehicleWheel[] wheels) =>
        Array.Exists(wheels, static wheel =>
            Array.Exists(wheel.GetComponentsInChildren<ParticleSystem>(), static cloud => cloud.IsPlaying)
        );

    static object IsPassable(NetworkIdentity car) =>
        Array.Exists(car.GetComponentsInChildren<Collider>(), static part =>
            !part.IsTrigger && (part.ExcludedLayers & 1 << Layers.Vehicles) != 0
        );

    static object LeavesMarks(NetworkIdentity car)
    {
        var tires = car.GetComponentsInChildren<VehicleWheel>();
        return car.GetComponent<Vehicle>()!.Stats.currentSpeed > MinMarkingSpeed
            && Array.Exists(SceneObject.FindAll<VehicleWheelMark>(), IsOwn);

        bool IsOwn(VehicleWheelMark mark)
        {
            if (mark.AnchorsCount < 3 || mark.GetComponent<MeshRenderer>() is not { Enabled: true, Mesh: { } ribbon })
                return false;
            var end = 2 * mark.AnchorsCount - 1;
            return ribbon.Colors[end].A > MaxBrakeMark
                && Array.Exists(tires, tire => Vector3.Distance(ribbon.Vertices[end], tire.LateHitInfo.Point) < MaxMarkDistance);
        }
    }

    // ---- Sounds ----

    static IEnumerable<AudioSource> Heard(NetworkIdentity car) =>
        car.GetComponentsInChildren<AudioSource>().Where(static source => source.IsPlaying);

    /// <summary>Returns the volume of the loudest sound with this name.</summary>
    static object Volume(NetworkIdentity car, string name) =>
        (double)
            Heard(car)
                .Where(source => source.Name.EndsWith(name, StringComparison.Ordinal))
                .Select(static source => source.Volume)
                .Append(0f)
                .Max();

    /// <summary>Returns the engine speed that the loudest loop of the engine suggests, or 0 for silence.</summary>
    static object EngineSpeed(NetworkIdentity car) =>
        Heard(car)
            .Where(static source =>
                source is { Volume: > 0f, Clip: { } clip } && clip.Name.StartsWith(EngineLoop, StringComparison.Ordinal)
            )
            .MaxBy(static source => source.Volume)
            is { Clip: { } clip } loudest
            ? double.Parse(clip.Name.AsSpan(EngineLoop.Length), CultureInfo.InvariantCulture) * loudest.Pitch
            : 0.0;

    // ---- Looks ----

    static object? PaintOf(NetworkIdentity car, Func<CarModel, Material?> choose) =>
        choose(car.GetComponent<CarModel>()!) is { } paint
        && Array.Exists(car.GetComponentsInChildren<MeshRenderer>(), part => part.SharedMaterials.Contains(paint))
            ? PersonTraits.Describe(paint.Color)
            : null;

    static object? Plate(NetworkIdentity car) =>
        Array.Find(car.GetComponent<CarModel>()!.Body.SharedMaterials, static material => material?.Name == nameof(Finish.Plate))?.Texture
            is PictureTexture plate
            ? Convert.ToHexString(SHA256.HashData(plate.Pixels).AsSpan(0, 4))
            : null;

    static bool IsOpen(Transform? door) => door && MathF.Abs(MathF.IEEERemainder(door.LocalEulerAngles.Y, 360f)) > OpenDoorAngle;

    static object Driver(NetworkIdentity car) =>
        car.GetComponentInChildren<AtTheWheel>()?.GetComponentInChildren<Body>() is { } body ? PersonTraits.Describe(body) : "nobody";

    static string Names(IEnumerable<string> names) => string.Join(", ", names.Distinct().Order(StringComparer.Ordinal));
}
