using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

public class JumpTests(Xunit.Abstractions.ITestOutputHelper output)
{
    /// <summary>The car takes each jump slowly, at the intended speed, and fast.</summary>
    [Fact]
    public void A_standard_car_clears_every_jump_and_lands_on_its_wheels()
    {
        using var test = new CityGame();
        var faults = new List<string>();
        foreach (var jump in CityJump.All)
        foreach (var kmh in (float[])[75f, 95f, 120f])
        {
            var car = CityGame.Car("car16", jump.At(-25f), jump.Heading, kmh);
            var (highest, landed, minUpright) = (0f, Vector2.Zero, 1f);
            test.Game.Input.Set(Key.W, true);
            for (var frame = 0; frame < 250; frame++)
            {
                test.Frame();
                var position = new Vector2(car.Transform.Position.X, car.Transform.Position.Z);
                var along = Vector2.Dot(position - jump.Foot, jump.Direction);
                if (along < JumpRamps.Length)
                    continue;
                highest = MathF.Max(highest, car.Transform.Position.Y - CityLand.Level(position));
                if (along > jump.LandingAt)
                    minUpright = MathF.Min(minUpright, car.Transform.Up.Y);
                if (along > jump.LandingAt + JumpRamps.SlopeLength)
                {
                    landed = position;
                    break;
                }
            }
            test.Game.Input.Set(Key.W, false);
            test.Seconds(0.6f);
            output.WriteLine(
                $"{jump.Name} {kmh}: {highest:F1} m high, at least {minUpright:F2} upright, then {car.Transform.Up.Y:F2}, {car.Stats.currentSpeed:F0} km/h"
            );
            if (landed == default || highest < 2f || minUpright < 0.6f || car.Transform.Up.Y < 0.8f)
                faults.Add($"{jump.Name} at {kmh} km/h");
            EngineObject.DestroyNow(car.SceneObject);
            test.Frame();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
