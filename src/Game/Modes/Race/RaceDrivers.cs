using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Sets up the AI drivers of a race.</summary>
static class RaceDrivers
{
    /// <summary>Share of the road's width that rivals use.</summary>
    const float RivalsWidth = 0.4f;

    /// <summary>Puts an AI driver into a car. The driver starts with the race.</summary>
    public static void SeatRival(RacePrefab.RaceClass race, RacePrefab.VehiclesClass rival, Vehicle car)
    {
        car.activeAIBehaviourIndex = 0;
        if (car.GetComponent<VehicleAIPathFollower>() is { } driver)
        {
            driver.path = driver.pathMiddle = race.aiPath;
            driver.pathWidthMultiplier = RivalsWidth;
            driver.targetSpeedMultiplier = race.rivalsSpeed;
            driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        }
        rival.Tune(car);
    }
}
