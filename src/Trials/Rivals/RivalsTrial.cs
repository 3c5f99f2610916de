using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Places cars with AI drivers on a road, one behind the other.</summary>
public static class RivalsTrial
{
    /// <summary>Distance between the cars on the grid, in meters.</summary>
    const float GridSpacing = 9f;

    /// <summary>Distance from the middle of the road to each car on the grid, in meters.</summary>
    const float GridOffset = 2.2f;

    static int loaded;

    /// <summary>Loads a scene that contains only the road, its surroundings, and the cars. The first car stands in front.</summary>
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

    /// <summary>Places the cars in the scene that is being built.</summary>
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
            var at = road.AtDistance(road.Length - GridSpacing * (cars.Count + 1));
            var car = CarFactory.Build(design, at.At(cars.Count % 2 == 0 ? -GridOffset : GridOffset, 0.3f), Rotations.Look(at.Forward));
            cars.Add(Drive(car, path, setUp));
        }
        return cars;
    }

    public static RacingCar Drive(Vehicle car, VehicleAIPath path, Action<VehicleAIPathFollower>? setUp = null)
    {
        var driver = car.GetComponent<VehicleAIPathFollower>()!;
        driver.path = path;
        driver.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        setUp?.Invoke(driver);
        driver.Enabled = car.inRace = true;
        car.ActiveAIBehaviourIndex = 0;
        return car.SceneObject.AddComponent<RacingCar>(r => (r.Car, r.Path) = (car, path));
    }

    /// <summary>Runs until all cars have finished the laps, or the time is up. Returns the elapsed seconds.</summary>
    /// <param name="maxSeconds">Maximum duration, in seconds.</param>
    public static float Race(Game game, IReadOnlyList<RacingCar> cars, int laps, float maxSeconds)
    {
        var time = 0f;
        for (; time < maxSeconds && cars.Any(c => c.Laps.Count < laps); time += ScriptPlayer.FrameSeconds)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        return time;
    }
}
