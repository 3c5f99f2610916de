using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Cars with computer drivers on a road, one behind the other.</summary>
public static class RivalsTrial
{
    /// <summary>Metres from car to car on the grid.</summary>
    const float GridDistance = 9f;
    const float GridSide = 2.2f;

    /// <summary>In the scene that is being built: the first car stands in front.</summary>
    public static List<RacingCar> Place(RoadLine road, DriverPaths paths, float startAt, IEnumerable<CarDesign> designs,
        Action<VehicleAIPathFollower>? setUp = null)
    {
        Vehicle.raceCountDownCompleted = true;
        List<RacingCar> cars = [];
        foreach (var design in designs)
        {
            var at = road.AtDistance((startAt - GridDistance * (cars.Count + 1) + road.Length) % road.Length);
            var side = cars.Count % 2 == 0 ? -GridSide : GridSide;
            var car = CarFactory.Build(design, at.At(side, 0.3f), Rotations.Look(at.Forward));
            var driver = car.GetComponent<VehicleAIPathFollower>()!;
            driver.path = paths.Racing;
            driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
            setUp?.Invoke(driver);
            driver.Enabled = true;
            car.ActiveAIBehaviourIndex = 0;
            cars.Add(car.SceneObject.AddComponent<RacingCar>(r => (r.Car, r.Path) = (car, paths.Racing)));
        }
        return cars;
    }
}
