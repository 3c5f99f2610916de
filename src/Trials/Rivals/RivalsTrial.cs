using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Cars with computer drivers on a road, one behind the other.</summary>
public static class RivalsTrial
{
    /// <summary>Metres from car to car on the grid, and to the road's middle.</summary>
    const float GridDistance = 9f,
        GridSide = 2.2f;

    static int loaded;

    /// <summary>A scene with such a race and nothing else; the first car stands in front.</summary>
    public static List<RacingCar> Load(
        Game game,
        RaceRoad road,
        IEnumerable<CarDesign> designs,
        Action<VehicleAIPathFollower>? setUp = null
    )
    {
        List<RacingCar> cars = [];
        var name = $"Rivals {++loaded} on {road.Name}";
        game.Scenes.Register(new SceneDefinition(name, () =>
            {
                road.Build();
                cars = Place(road.Line, DriverPaths.Build(road.Line).Racing, designs, setUp);
            }));
        game.Scenes.Load(name);
        return cars;
    }

    /// <summary>In the scene that is being built.</summary>
    public static List<RacingCar> Place(
        RoadLine road,
        VehicleAIPath path,
        IEnumerable<CarDesign> designs,
        Action<VehicleAIPathFollower>? setUp = null
    )
    {
        List<RacingCar> cars = [];
        foreach (var design in designs)
        {
            var at = road.AtDistance(road.Length - GridDistance * (cars.Count + 1));
            var car = CarFactory.Build(design, at.At(cars.Count % 2 == 0 ? -GridSide : GridSide, 0.3f), Rotations.Look(at.Forward));
            cars.Add(Drive(car, path, setUp));
        }
        return cars;
    }

    public static RacingCar Drive(Vehicle car, VehicleAIPath path, Action<VehicleAIPathFollower>? setUp = null)
    {
        var driver = car.GetComponent<VehicleAIPathFollower>()!;
        (driver.path, driver.startPoint) = (path, VehicleAIPathFollower.StartPoint.ClosestPoint);
        setUp?.Invoke(driver);
        driver.Enabled = car.inRace = true;
        car.ActiveAIBehaviourIndex = 0;
        return car.SceneObject.AddComponent<RacingCar>(r => (r.Car, r.Path) = (car, path));
    }

    /// <summary>Until the last one has so many laps, or the longest time is over; answers the seconds.</summary>
    public static float Race(Game game, IReadOnlyList<RacingCar> cars, int laps, float longest)
    {
        var time = 0f;
        for (; time < longest && cars.Any(c => c.Laps.Count < laps); time += ScriptPlayer.FrameSeconds)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        return time;
    }
}
