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
}
