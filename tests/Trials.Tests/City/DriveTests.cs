using System.Numerics;

namespace TrialsTests;

public class DriveTests
{
    /// <summary>
    /// Drives for eight minutes through docks and lanes and once around the ring, while the city appears and disappears along the way.
    /// </summary>
    [Fact]
    public void An_AI_driver_completes_the_city_tour()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        AllAssets.Register(test.Game);
        var line = CityTour.Make();
        var (car, world) = CityDrive.Place(test.Game, line);
        // Traffic would make the duration unpredictable. It has a test of its own.
        world.GetComponent<CityTraffic>()!.Enabled = world.GetComponent<Passersby>()!.Enabled = false;
        var driver = new ScriptedDriver(test.Game, line, car, test.Game.Input.Connect("gamepad"), Courage.Middling)
        {
            Limit = CityTour.LimitAt,
        };
        var (maxSpeed, maxCells) = (0f, 0);
        for (var step = 0; step < 50 * 490; step++)
        {
            driver.Frame(0.02f);
            test.Frame();
            maxSpeed = MathF.Max(maxSpeed, car.Stats.currentSpeed);
            if (step % 500 == 0)
                maxCells = Math.Max(maxCells, world.lods.Count(static cell => cell.currentInstanceLod0x || cell.currentInstanceLod1x));
        }
        Assert.True(
            line[driver.Place].Distance > 13000f,
            $"He is stuck after {line[driver.Place].Distance:F0} m at {car.Transform.Position}."
        );
        Assert.InRange(maxSpeed, 240f, 320f);
        Assert.InRange(maxCells, 20, 140);
    }

    [Fact]
    public void An_AI_driver_copes_with_traffic()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        AllAssets.Register(test.Game);
        var line = CityTour.Make();
        var (car, world) = CityDrive.Place(test.Game, line);
        var driver = new ScriptedDriver(test.Game, line, car, test.Game.Input.Connect("gamepad"), Courage.Careful)
        {
            Limit = CityTour.LimitAt,
            IsInTraffic = true,
        };
        var (traffic, beside, before) = (world.GetComponent<CityTraffic>()!, 0, car.Transform.Position);
        HashSet<TrafficCar> struck = [];
        for (var step = 0; step < 50 * 120; step++)
        {
            driver.Frame(0.02f);
            test.Frame();
            Assert.True(Vector3.Distance(car.Transform.Position, before) < 5f, $"He was stuck at {before} and had to be put back.");
            before = car.Transform.Position;
            if (MathF.Abs(driver.Offset) > 1.5f)
                beside++;
            struck.UnionWith(traffic.Driving.Where(static one => one.WasHit));
        }
        Assert.NotEmpty(traffic.Driving);
        Assert.True(line[driver.Place].Distance > 700f, $"He has come {line[driver.Place].Distance:F0} m.");
        Assert.InRange(struck.Count, 0, 2);
        Assert.InRange(beside, 0, 50 * 12);
    }
}
