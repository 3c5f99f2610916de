namespace Rigwork.AI;

public sealed partial class VehicleAIPathFollower
{
    const float WattsPerHp = 745.7f;

    /// <summary>m/s up to which he starts off on full throttle, whatever the plan says.</summary>
    const float StartingVelocity = 10f;

    /// <summary>m/s at which he turns round.</summary>
    const float TurningVelocity = 7f;

    /// <summary>Locks of the wheels: who has to turn so far begins to slow down for it, and takes the car down to that speed.</summary>
    const float LeastAside = 2f,
        FarAside = 4f;

    /// <summary>Degrees between a front wheel and its way at which it holds most, and m/s from which he minds it.</summary>
    const float MostSlip = 10f,
        SlidingVelocity = 5f;

    /// <summary>Share of the pedals that he gives up for that.</summary>
    const float PedalsForSteering = 0.9f;

    /// <summary>m/s² for which he steps on the brake with all his weight.</summary>
    const float FullBraking = 7f;

    /// <summary>The share of the brake below which he lets the car roll.</summary>
    const float LeastBraking = 0.2f;

    /// <summary>m/s that he must want to gain before he lights his nitrous, and by which it may carry him beyond his plan.</summary>
    const float LeastRoomForNitrous = 1f;

    /// <summary>1/s, of the way that a foot has still to go.</summary>
    const float FootSpeed = 10f;

    /// <summary>The largest <see cref="targetSpeedMultiplier"/>: all that the car holds.</summary>
    public const float Boldest = 1.25f;

    /// <summary>Share of that speed which a driver without any courage takes.</summary>
    public const float LeastCourage = 0.85f;

    /// <summary>Scales the planned speed: 1 is a calm driver, 1.25 one who takes his car to its limit.</summary>
    public float targetSpeedMultiplier = 1f;

    /// <summary>m/s that he never exceeds, however fast the road is.</summary>
    public float mostVelocity = float.PositiveInfinity;

    /// <summary>Share of the calm speed at which this car still holds the road.</summary>
    public float limit = 1f;

    /// <summary>0 to 1: how much of all that he dares.</summary>
    public float courage = 1f;

    [Runtime]
    readonly SpeedPlan plan = new();

    /// <summary>hp.</summary>
    [Runtime]
    float vehicleMinPower;

    /// <summary>Steering towards the target; beyond ±1 it lies further aside than the wheels can turn.</summary>
    [Runtime]
    float normalSteeringInput;

    /// <summary>0 to 1: how much more he would steer if the front tyres held it. They need what the pedals would take.</summary>
    [Runtime]
    float strain;

    [Runtime]
    bool isBraking;

    [Runtime]
    DriverStyle style;

    [Runtime]
    float reactionSeconds;

    void Steering(ref Vehicle.InputsAccess inputs)
    {
        var way = Transform.InverseTransformPoint(currentPathPointPosition) - Transform.InverseTransformPoint(vehiclePivotPoint);
        var degrees = MathF.Atan2(way.X, way.Z) * (180f / MathF.PI);
        normalSteeringInput = degrees / MathF.Max(Base!.Stats.maximumSteerAngle, 1f);
        if (turningOut != 0f)
            normalSteeringInput = Utility.Lerp(normalSteeringInput, MathF.Sign(turningOut), MathF.Abs(turningOut));
        if (normalSteeringInput * besideSide > 0f)
            normalSteeringInput *= steeringBack;
        if (inputs.Direction < 0)
            normalSteeringInput = -normalSteeringInput;
        // Backing out of a corner he no longer steers away from it.
        var evading = inputs.Direction < 0 ? 0f : Utility.Clamp01(sensorsSteeringInputIntensity);
        var wanted = Utility.Limit(Utility.LerpUnclamped(normalSteeringInput, sensorsSteeringInput, evading), -1f, 1f);
        inputs.SteeringWheel = inputs.Direction < 0 ? wanted : WithinGrip(wanted);
    }

    /// <summary>Front wheels that point too far beside the way they go slide straight on: he opens the wheel until they hold.</summary>
    float WithinGrip(float wanted)
    {
        ref readonly var stats = ref Base!.Stats;
        var ahead = stats.localVelocity.Z;
        strain = 0f;
        if (ahead < SlidingVelocity)
            return wanted;
        var axle = Base.FrontWheelsLocalPosition.Z;
        var going = MathF.Atan2(stats.localVelocity.X + stats.localAngularVelocity.Y * axle, ahead) * (180f / MathF.PI);
        var held = Utility.Limit(wanted, (going - MostSlip) / stats.maximumSteerAngle, (going + MostSlip) / stats.maximumSteerAngle);
        strain = Utility.Clamp01(2f * MathF.Abs(wanted - held));
        return Utility.Limit(held, -1f, 1f);
    }

    void Inputs(ref Vehicle.InputsAccess inputs)
    {
        ref readonly var stats = ref Base!.Stats;
        var velocity = stats.currentSpeed / 3.6f;
        freeVelocity = MathF.Min(plan[pathCurrentPointIndex] * Pace(), MathF.Min(vehicleTopVelocity, mostVelocity));
        var wanted = MathF.Min(freeVelocity, trafficVelocity);
        // Further aside than the wheels can turn, more speed only carries him further away.
        // Little by little: on the brakes the front tyres hold no bend.
        var aside = Utility.InverseLerp(LeastAside, FarAside, MathF.Abs(normalSteeringInput));
        wanted = Utility.Lerp(wanted, MathF.Min(wanted, TurningVelocity), aside);
        var distance = MathF.Max(Vector3.Distance(vehiclePivotPoint, currentPathPointPosition), 1f);
        // m/s²: needed to have the wanted speed at the target, and what the engine can give.
        var required = (wanted * wanted - velocity * velocity) / (2f * distance);
        var available = MathF.Max(stats.enginePower, vehicleMinPower) * WattsPerHp / Base.ChassisWeight / MathF.Max(velocity, 1f);
        var turnedAway = Utility.InverseLerp(1f, 4f, MathF.Abs(normalSteeringInput)) * Utility.Clamp01(velocity / MathF.Max(wanted, 0.1f));
        var hindrance = sensorsBrakeInput + zonesBrakeInput;
        // Only as far as his plan and those before him leave him room for it.
        var isPushing = zonesNOSInput && hindrance == 0f && wanted - velocity > (inputs.NOS ? -LeastRoomForNitrous : LeastRoomForNitrous);
        var push = isPushing ? 1f : 0f;
        var throttle = Utility.Clamp01(MathF.Max(wanted - velocity, required) / available) - hindrance - turnedAway + push;
        // No harder than the bend asks for: else he is too slow at once, and his foot goes to and fro.
        var slowing = MathF.Min(-required / available, -required / FullBraking);
        var brake = turnedAway + Utility.Clamp01(MathF.Max(slowing, hindrance)) - push;

        // Both at once would only take grip from the steering.
        (throttle, brake) = (Utility.Clamp01(throttle), Utility.Clamp01(brake));
        var pedals = (throttle - brake) * (1f - PedalsForSteering * strain);
        // For a little speed too much he only lifts his foot; once on the brake he stays there until it is gone.
        isBraking = pedals < (isBraking ? 0f : -LeastBraking);
        if (!isBraking)
            pedals = MathF.Max(pedals, 0f);

        var mayStart = inputs.Direction < 0 || trafficVelocity > velocity;
        var rolling = velocity / StartingVelocity;
        // Beside a player he has no foot on a pedal yet: he says at once what he would do.
        var share = inputInterpolation == InputInterpolation.Instant || Base.assistant ? 1f : Utility.DeltaTime * FootSpeed;
        inputs.FuelPedal = Utility.Lerp(inputs.FuelPedal, Utility.Lerp(mayStart ? 1f : 0f, MathF.Max(pedals, 0f), rolling), share);
        inputs.BrakePedal = Utility.Lerp(inputs.BrakePedal, Utility.Lerp(mayStart ? 0f : 1f, MathF.Max(-pedals, 0f), rolling), share);
        inputs.FuelPedal *= GentleShare(inputs.Direction < 0, velocity);
        inputs.Handbrake = Utility.Clamp01(zonesHandbrakeInput - push);
        inputs.NOS = isPushing;
        if (reactionSeconds <= 0f)
            return;
        reactionSeconds -= Utility.DeltaTime;
        inputs.FuelPedal = 0f;
    }

    /// <summary>How the driver takes what his plan allows.</summary>
    float Pace()
    {
        var boldness =
            targetSpeedMultiplier <= 1f ? targetSpeedMultiplier : Utility.Lerp(1f, limit, (targetSpeedMultiplier - 1f) / (Boldest - 1f));
        return boldness
            * Utility.Lerp(LeastCourage, 1f, courage)
            * style.Pace
            * (1f - slackness)
            * MistakenPace
            * (1f - OffLineCaution * MathF.Abs(course - line));
    }
}
