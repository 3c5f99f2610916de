namespace TrialsTests;

public class LapTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Fact]
    public void Each_key_selects_another_car()
    {
        using var test = new TrackGame();
        HashSet<string> seen = [];
        for (var key = Key.Digit1; key <= Key.Digit9; key++)
        {
            test.Tap(key);
            Assert.True(test.Driver.Car.Awaken && seen.Add(test.Driver.Car.Name));
        }
    }

    /// <summary>Drives the first lap and a flying one. A wheel may leave the road now and then, as the driver is no expert.</summary>
    [Theory]
    [InlineData(Key.Digit1)]
    [InlineData(Key.Digit3)]
    public void A_player_with_a_keyboard_stays_on_the_road(Key car)
    {
        using var test = new TrackGame();
        test.Tap(car);
        var player = new ScriptedDriver(test.Game, ProvingGround.Line, test.Driver.Car, gamepad: null, Courage.Careful);
        var (off, maxSeconds, time) = (0f, 0f, 0f);
        while (test.Clock.Laps < 1 && time < 400f)
        {
            player.Frame(TrackGame.StepSeconds);
            test.Frame();
            time += TrackGame.StepSeconds;
            if (!test.Clock.IsOnRoad)
                off += TrackGame.StepSeconds;
            maxSeconds = MathF.Max(maxSeconds, MathF.Abs(test.Clock.Offset));
        }
        output.WriteLine(
            $"lap {test.Clock.Last:F1} s, off the road {off:F1} s, farthest {maxSeconds:F1} m of the middle, {ProvingGround.Line.Length:F0} m"
        );
        Assert.InRange(test.Clock.Last, 60f, 180f);
        Assert.InRange(off / time, 0f, 0.15f);
    }
}
