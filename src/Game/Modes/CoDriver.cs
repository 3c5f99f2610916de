using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Beside the player sits a driver who knows the way: steering on the screen leans towards what he would do.</summary>
static class CoDriver
{
    /// <param name="left">Beside it; none where the way has one lane.</param>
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
