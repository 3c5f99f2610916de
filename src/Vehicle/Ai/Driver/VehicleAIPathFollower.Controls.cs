namespace Rigwork.AI;

public sealed partial class VehicleAIPathFollower
{
    const float WattsPerHp = 745.7f;
    /// <summary>m/s up to which he starts off on full throttle, whatever the plan says.</summary>
    const float StartingVelocity = 10f;
    /// <summary>1/s, of the way that a foot has still to go.</summary>
    const float FootSpeed = 10f;

    /// <summary>Scales the planned speed.</summary>
    public float targetSpeedMultiplier = 1f;

    [Runtime] readonly SpeedPlan plan = new();
    /// <summary>hp.</summary>
    [Runtime] float vehicleMinPower;
    /// <summary>Steering towards the target; beyond ±1 it lies further aside than the wheels can turn.</summary>
    [Runtime] float normalSteeringInput;
    [Runtime] float vehicleReverseTimer, vehicleReversingTimer;
    [Runtime] int vehicleReverseIterationCount = 1;

    void Steering(ref Vehicle.InputsAccess inputs)
    {
        var way = Transform.InverseTransformPoint(currentPathPointPosition) - Transform.InverseTransformPoint(vehiclePivotPoint);
        var degrees = MathF.Atan2(way.X, way.Z) * (180f / MathF.PI);
        normalSteeringInput = degrees / MathF.Max(Base!.Stats.maximumSteerAngle, 1f);
        if (inputs.Direction < 0) normalSteeringInput = -normalSteeringInput;
        inputs.SteeringWheel = Utility.Limit(normalSteeringInput, -1f, 1f);
    }

    void Inputs(ref Vehicle.InputsAccess inputs)
    {
        ref readonly var stats = ref Base!.Stats;
        var velocity = stats.currentSpeed / 3.6f;
        var wanted = MathF.Min(plan[pathCurrentPointIndex] * targetSpeedMultiplier, vehicleTopVelocity);
        var distance = MathF.Max(Vector3.Distance(vehiclePivotPoint, currentPathPointPosition), 1f);
        // m/s²: needed to have the wanted speed at the target, and what the engine can give.
        var required = (wanted * wanted - velocity * velocity) / (2f * distance);
        var available = MathF.Max(stats.enginePower, vehicleMinPower) * WattsPerHp / Base.ChassisWeight / MathF.Max(velocity, 1f);
        var turnedAway = Utility.InverseLerp(1f, 4f, MathF.Abs(normalSteeringInput)) * Utility.Clamp01(velocity / wanted);

        var rolling = velocity / StartingVelocity;
        var throttle = Utility.Lerp(1f, Utility.Clamp01(MathF.Max(wanted - velocity, required) / available) - turnedAway, rolling);
        var brake = Utility.Lerp(0f, Utility.Clamp01(turnedAway + Utility.Clamp01(-required / available)), rolling);
        var share = inputInterpolation == InputInterpolation.Instant ? 1f : Utility.DeltaTime * FootSpeed;
        inputs.FuelPedal = Utility.Lerp(inputs.FuelPedal, Utility.Clamp01(throttle), share);
        inputs.BrakePedal = Utility.Lerp(inputs.BrakePedal, brake, share);
        inputs.Handbrake = 0f;
    }

    /// <summary>Backs out when he is stuck, each time in a row a little longer.</summary>
    void Gearbox(in Vehicle.InputsAccess inputs)
    {
        var car = Base!;
        if (car.Stats.isChangingGear) return;
        if (inputs.Direction < 0) vehicleReversingTimer += Utility.DeltaTime;
        else if (MathF.Round(car.Stats.currentSpeed) < 5f) vehicleReverseTimer += Utility.DeltaTime;
        else (vehicleReverseTimer, vehicleReversingTimer, vehicleReverseIterationCount) = (0f, 0f, 1);

        if (vehicleReverseTimer >= Settings.AIReverseTimeout * vehicleReverseIterationCount)
        {
            car.RequestGearShiftToReverse();
            vehicleReverseTimer = 0f;
        }
        else if (vehicleReversingTimer >= Settings.AIReverseTimeSpan * vehicleReverseIterationCount)
        {
            car.RequestGearShiftToForward();
            vehicleReversingTimer = 0f;
            vehicleReverseIterationCount++;
        }
        else if (car.Stats.isNeutral) car.RequestGearShiftUp();
    }
}
