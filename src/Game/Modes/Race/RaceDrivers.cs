using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Who sits in the cars of a race besides the player himself.</summary>
static class RaceDrivers
{
    /// <summary>How much of the road rivals use.</summary>
    const float RivalsWidth = 0.4f;

    /// <summary>He drives as soon as the cars are let go.</summary>
    public static void SeatRival(RacePrefab.RaceClass race, RacePrefab.VehiclesClass rival, Vehicle car)
    {
        car.activeAIBehaviourIndex = 0;
        if (car.GetComponent<VehicleAIPathFollower>() is { } driver)
        {
            driver.path = driver.pathMiddle = race.aiPath;
            (driver.pathWidthMultiplier, driver.targetSpeedMultiplier) = (RivalsWidth, race.rivalsSpeed);
            driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        }
        rival.Tune(car);
    }

    /// <summary>Beside the player sits a driver who knows the way: on-screen steering leans towards what he would do.</summary>
    public static void SeatHelper(RacePrefab.RaceClass race, Vehicle car)
    {
        if (car.GetComponent<VehicleAIPathFollower>() is not { } helper) return;
        (helper.path, helper.pathLeft, helper.pathRight, helper.pathMiddle) = (race.aiPath, race.aiPathLeft, race.aiPathRight, race.aiPath);
        helper.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        (car.activeAIBehaviourIndex, car.assistant, helper.Enabled) = (0, true, true);
        car.RefreshAIBehaviours();
    }
}
