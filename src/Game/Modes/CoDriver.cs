using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Adds an AI driver who assists the player: steering by touch is pulled toward what the AI driver would do.</summary>
static class CoDriver
{
    /// <param name="left">Path to the left of the main one; null if there's only one lane.</param>
    public static void Seat(Vehicle car, VehicleAIPath? way, VehicleAIPath? left = null, VehicleAIPath? right = null)
    {
        if (car.GetComponent<VehicleAIPathFollower>() is not { } driver)
            return;
        (driver.path, driver.pathMiddle, driver.pathLeft, driver.pathRight) = (way, way, left, right);
        driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        (car.activeAIBehaviourIndex, car.assistant, driver.Enabled) = (0, true, true);
        car.RefreshAIBehaviours();
    }
}
