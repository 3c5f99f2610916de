using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

public class ShortCutTests
{
    /// <summary>The car drives straight ahead at normal speed, under the park or down to the quays of the river.</summary>
    [Fact]
    public void A_car_can_drive_through_the_underpass_and_down_to_the_quays()
    {
        using var test = new CityGame();
        foreach (var (from, to) in (IEnumerable<(Vector2, Vector2)>)[Underpass.Line, .. QuaySteps.All.Select(static quay => quay.Line)])
        {
            var direction = Vector2.Normalize(to - from);
            var car = CityGame.Car("car16", from, MathF.Atan2(direction.X, direction.Y) * 180f / MathF.PI, kmh: 35f);
            var deepest = 0f;
            test.Game.Input.Set(Key.W, true);
            var isThrough = test.Until(
                () =>
                {
                    var position = new Vector2(car.Transform.Position.X, car.Transform.Position.Z);
                    deepest = MathF.Max(deepest, CityLand.Level(position) - car.Transform.Position.Y);
                    return Vector2.Dot(position - from, direction) > Vector2.Distance(from, to) - 4f;
                },
                25f
            );
            test.Game.Input.Set(Key.W, false);
            Assert.True(isThrough, $"The car is stuck at {car.Transform.Position} on the way from {from}.");
            Assert.InRange(deepest, 2f, 5f);
            Assert.InRange(car.Transform.Up.Y, 0.9f, 1f);
            EngineObject.DestroyNow(car.SceneObject);
        }
    }

    [Fact]
    public void Passages_between_houses_are_clear()
    {
        using var game = new TestGame();
        var plan = CityPlan.Get();
        Assert.InRange(plan.ShortCuts.Count, 12, 200);
        var solids = plan.Cells.SelectMany(static cell => cell.Things).Where(static thing => thing.Model.Solid is not null).ToArray();
        var market = CitySite.Market;
        (Vector2, Vector2)[] throughMarket = [(market.At(0f, -57f), market.At(0f, -7f)), (market.At(0f, 7f), market.At(0f, 57f))];
        foreach (var (from, to) in plan.ShortCuts.Concat(throughMarket))
            for (var share = 0f; share <= 1f; share += 0.05f)
            {
                var position = Vector2.Lerp(from, to, share);
                foreach (var thing in solids)
                {
                    if (Vector2.Distance(position, new(thing.Foot.X, thing.Foot.Z)) > 40f)
                        continue;
                    var own =
                        Vector3.Transform(
                            new Vector3(position.X, thing.Foot.Y, position.Y) - thing.Foot,
                            Quaternion.Inverse(Rotations.FromEuler(0f, thing.Heading, 0f))
                        ) / thing.Scale;
                    var (solid, room) = (thing.Model.Solid!.Value, 1.2f);
                    Assert.False(
                        MathF.Abs(own.X - solid.Center.X) < solid.Extents.X + room
                            && MathF.Abs(own.Z - solid.Center.Z) < solid.Extents.Z + room,
                        $"{thing.Model.Name} stands in the gate at {position}."
                    );
                }
            }
    }
}
