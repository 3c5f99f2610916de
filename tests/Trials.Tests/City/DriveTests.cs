namespace TrialsTests;

public class DriveTests
{
    /// <summary>Eight minutes through docks and lanes and once round the ring, with everything that comes and goes on the way.</summary>
    [Fact]
    public void A_computer_driver_gets_through_the_streets_and_round_the_ring()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        AllAssets.Register(test.Game);
        var line = CityTour.Make();
        var (car, world) = CityDrive.Place(test.Game, line);
        // In traffic a drive takes as long as it takes.
        world.GetComponent<CityTraffic>()!.Enabled = world.GetComponent<Passersby>()!.Enabled = false;
        var driver = new ScriptedDriver(test.Game, line, car, test.Game.Input.Connect("gamepad"), Courage.Middling) { Limit =
            CityTour.LimitAt };
        var (fastest, most) = (0f, 0);
        for (var step = 0; step < 50 * 490; step++)
        {
            driver.Frame(0.02f);
            test.Frame();
            fastest = MathF.Max(fastest, car.Stats.currentSpeed);
            if (step % 500 == 0) most = Math.Max(most, world.lods.Count(static cell => cell.currentInstanceLod0x
                || cell.currentInstanceLod1x));
        }
        Assert.True(line[driver.Place].Distance > 13000f,
            $"He is stuck after {line[driver.Place].Distance:F0} m at {car.Transform.Position}.");
        Assert.InRange(fastest, 240f, 320f);
        Assert.InRange(most, 20, 140);
    }
}
