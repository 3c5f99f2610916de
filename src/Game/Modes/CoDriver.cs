using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Adds an AI driver who helps the player to steer and brake with touch controls.</summary>
static class CoDriver
{
    /// <param name="left">Path to the left of the main one; null if there's only one lane.</param>
    public static void Add(Vehicle car, VehicleAIPath? path, VehicleAIPath? left = null, VehicleAIPath? right = null)
    {
        if (car.GetComponent<VehicleAIPathFollower>() is not { } driver)
            return;
        driver.path = path;
        driver.pathMiddle = path;
        driver.pathLeft = left;
        driver.pathRight = right;
        driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        car.activeAIBehaviourIndex = 0;
        car.assistant = true;
        driver.Enabled = true;
        car.RefreshAIBehaviours();
    }
}
