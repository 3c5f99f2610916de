using ZarnContent;
using ZarnEngine;

namespace ContentTests;

/// <summary>The cars as they are sold, on a plane and driven by keys.</summary>
public class DrivingTests
{
    [Theory]
    [InlineData("default", 4.5f, 8f, 230f, 310f, 55f)]
    [InlineData("small", 10f, 15f, 160f, 200f, 60f)]
    [InlineData("muscle", 4.5f, 7f, 240f, 300f, 55f)]
    [InlineData("super", 2.8f, 4.5f, 310f, 370f, 45f)]
    public void A_car_pulls_away_shifts_up_by_itself_and_brakes(string id, float quickest, float slowest, float leastTopSpeed, float mostTopSpeed, float longestWay)
    {
        using var game = new DrivingGame(CarDesigns.Find(id)!);
        var car = game.Car;
        game.Hold(Key.W);
        game.Until(() => car.Stats is { isEngineRunning: true, isNeutral: false }, 3f);
        Assert.InRange(game.Until(() => game.Speed >= 100f, 20f), quickest, slowest);
        game.Seconds(60f);
        Assert.Equal(car.Transmission.GearsCount.ToString(), car.CurrentGearToString);
        Assert.InRange(game.Speed, leastTopSpeed, mostTopSpeed);

        game.Release(Key.W);
        game.Hold(Key.S);
        game.Until(() => game.Speed <= 100f, 20f);
        var from = car.Transform.Position;
        game.Until(() => game.Speed < 1f, 10f);
        Assert.InRange((car.Transform.Position - from).Length(), 25f, longestWay);
    }
}
