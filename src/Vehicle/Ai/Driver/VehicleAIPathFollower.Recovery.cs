namespace Rigwork.AI;

public sealed partial class VehicleAIPathFollower
{
    /// <summary>km/h below which a car stands.</summary>
    const float Standing = 5f;

    /// <summary>Who hasn't come so many metres along the road in this time is put back on it.</summary>
    const float HopelessSeconds = 8f,
        LeastProgress = 12f;
    const float LongestPatience = 4f;
    const float DetourWidth = 5f;

    /// <summary>Metres above the road from which a car is put down.</summary>
    const float ResetHeight = 0.3f;

    [Runtime]
    float vehicleReverseTimer,
        vehicleReversingTimer;

    [Runtime]
    int vehicleReverseIterationCount = 1;

    [Runtime]
    float hopelessSeconds,
        waitedSeconds;

    /// <summary>Metres to the right of the path that he tries round what he ran into: one side, then the other.</summary>
    [Runtime]
    float detour;

    [Runtime]
    int lastProgressPlace;

    /// <summary>Backs out when he is stuck, each time in a row a little longer.</summary>
    void Gearbox(in Vehicle.InputsAccess inputs)
    {
        var car = Base!;
        if (!car.Stats.isEngineRunning && !car.Stats.isEngineStarting)
            car.RunEngine();
        if (car.Stats.isChangingGear)
            return;
        if (inputs.Direction < 0)
            vehicleReversingTimer += Utility.DeltaTime;
        else if (MathF.Round(car.Stats.currentSpeed) >= Standing)
            (vehicleReverseTimer, vehicleReversingTimer, vehicleReverseIterationCount) = (0f, 0f, 1);
        else if (!IsHeldUp)
            vehicleReverseTimer += Utility.DeltaTime;

        if (BackUp(car, inputs.Direction))
        {
            LookForProgress(car);
            return;
        }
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
            detour = detour > 0f ? -DetourWidth : DetourWidth;
            course = line + detour;
        }
        else if (car.Stats.isNeutral)
            car.RequestGearShiftUp();
        LookForProgress(car);
    }

    /// <summary>He hasn't started yet, or others stand before him; but who never moves again must be got round somehow.</summary>
    bool IsHeldUp => reactionSeconds > 0f || trafficVelocity < Standing / 3.6f && waitedSeconds < LongestPatience;

    void LookForProgress(Vehicle car)
    {
        var count = path!.SpacedPointsCount;
        var way = Way * (place - lastProgressPlace);
        if (path.LoopedPath)
            way -= (int)MathF.Round((float)way / count) * count;
        if (way * path.SpacedPointsSpacing > LeastProgress)
            (lastProgressPlace, hopelessSeconds, waitedSeconds, detour) = (place, 0f, 0f, 0f);
        if (IsHeldUp)
            waitedSeconds += Utility.DeltaTime;
        else
            hopelessSeconds += Utility.DeltaTime;
        if (hopelessSeconds < HopelessSeconds)
            return;

        (lastProgressPlace, hopelessSeconds, waitedSeconds) = (place, 0f, 0f);
        // A little further on: past what has held him up.
        var point = path.GetSpacedPoint(place + Way * (int)(LeastProgress / path.SpacedPointsSpacing)).Curve;
        (car.nearPathPosition, car.nearPathRotation) = (point.position + Vector3.UnitY * ResetHeight, Rotations.Look(Way * point.forward));
        car.resetter = true;
    }
}
