using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace TrialsTests;

public class RivalTests(Xunit.Abstractions.ITestOutputHelper output)
{
    const float Step = 1f / 50f;

    static TestGame NewGame()
    {
        var test = new TestGame(frameSeconds: Step);
        VehicleContent.Register(test.Game);
        return test;
    }

    static RaceRoad Road => RaceRoad.All.First();

    static CarDesign[] Cars(params string[] ids) => Array.ConvertAll(ids, id => CarDesigns.Find(id)!);

    /// <summary>The slowest car starts in front.</summary>
    [Fact]
    public void Faster_rivals_pass_slower_ones_and_the_same_seed_gives_the_same_race()
    {
        var races = Enumerable
            .Range(0, 2)
            .Select(_ =>
            {
                using var test = NewGame();
                var cars = RivalsTrial.Load(test.Game, Road, Cars("car30", "car33", "car15", "car40"), d =>
                    d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness
                );
                RivalsTrial.Race(test.Game, cars, 2, 170f);
                var order = cars.OrderByDescending(c => c.Progress).Select(c => c.Car.Name).ToList();
                Assert.Equal(new[] { "car15", "car40" }.Order(), order.Take(2).Order());
                Assert.All(cars, c => Assert.InRange(c.Touches, 0, 1));
                Assert.All(cars, c => Assert.InRange(c.LongestOff, 0f, 3f));
                return cars.ConvertAll(c => c.Progress);
            })
            .ToList();
        Assert.Equal(races[0], races[1]);
    }

    [Fact]
    public void Courage_makes_a_rival_faster_without_changing_the_car()
    {
        var laps = Array.ConvertAll([0f, 0.5f, 1f], courage =>
        {
            using var test = NewGame();
            var rival = RivalsTrial.Load(test.Game, Road, Cars("car19"), d => d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness)[
                0
            ];
            var (behavior, grip) = (rival.Car.Behaviour, rival.Car.Stability.HandlingRate);
            new RacePrefab.VehiclesClass
            {
                power = (int)behavior.PowerOffset,
                acce = (int)behavior.TorqueOffset,
                handling = courage,
            }.Tune(rival.Car);
            RivalsTrial.Race(test.Game, [rival], 3, 300f);
            Assert.Equal((0f, grip), (rival.Off, rival.Car.Stability.HandlingRate));
            return rival.FullLaps.Min();
        });
        output.WriteLine(string.Join(", ", laps));
        Assert.InRange(laps[0] / laps[2], 1.08f, 1.15f);
        Assert.InRange(laps[1] / laps[2], 1.03f, 1.07f);
    }

    [Theory]
    [InlineData("on the grass")]
    [InlineData("backwards")]
    [InlineData("nose to a wall")]
    [InlineData("on his roof")]
    public void A_rival_in_trouble_is_racing_again_within_12_seconds(string trouble)
    {
        using var test = NewGame();
        var rival = RivalsTrial.Load(test.Game, Road, Cars("car15"))[0];
        test.Seconds(1f);
        var at = Road.Line.AtDistance(900f);
        var (position, heading) = (at.At(0f, 0.4f), Rotations.Look(at.Forward));
        switch (trouble)
        {
            case "on the grass":
                position = at.At(at.Width / 2f + 8f, 0.8f);
                break;
            case "backwards":
                heading = Rotations.Look(-at.Forward);
                break;
            case "on his roof":
                (position, heading) = (at.At(0f, 1.6f), heading * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI));
                break;
            default:
                var wall = new SceneObject("Wall");
                wall.Transform.SetPositionAndRotation(at.At(0f, 1f) + at.Forward * 3f, heading);
                wall.AddComponent<BoxCollider>(c => c.Size = new(5f, 2f, 0.5f));
                break;
        }
        rival.Car.Transform.SetPositionAndRotation(position, heading);
        rival.Car.Rigidbody!.Velocity = Vector3.Zero;
        test.Seconds(0.2f);
        var from = rival.Progress;
        var isRacing = test.Until(() => rival.Progress > from + 40f && rival.Car.Stats.currentSpeed > 50f, 12f);
        Assert.True(isRacing, $"{rival.Progress - from:0} m on, {rival.Car.Stats.currentSpeed:0} km/h");
    }

    /// <summary>Tested on a wide road and on the narrowest one.</summary>
    [Theory]
    [InlineData("proving ground")]
    [InlineData("Pass")]
    public void A_rival_drives_around_a_car_right_in_front_of_it(string name)
    {
        using var test = NewGame();
        var road = RaceRoad.All.First(r => r.Name == name);
        var trial = new ParkedTrial(test.Game, road);
        var designs = Cars("car30", "car13", "car37", "car15", "car10");
        var results = (
            from gap in ParkedTrial.Gaps
            from i in Enumerable.Range(0, designs.Length)
            select (
                gap,
                designs[i].Id,
                Result: trial.Run(designs[i], gap, road.Line.Length * (i + 0.5f) / designs.Length, 2.2f * (i % 3 - 1))
            )
        ).ToList();
        Assert.All(results, r => Assert.True(r.Result.IsGood, r.ToString()));
    }

    /// <summary>The obstacles are a slow car, a car that stands sideways on the road behind a crest, and crates.</summary>
    [Fact]
    public void Rivals_avoid_obstacles()
    {
        using var test = NewGame();
        var road = Road;
        var cars = RivalsTrial.Load(test.Game, road, Cars("car15", "car10", "car39", "car11"), d =>
            d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness
        );
        var path = cars[0].Path;
        var standing = road.Line.AtDistance(620f);
        CarFactory.Build(CarDesigns.Find("car33")!, standing.At(-2.5f, 0.3f), Rotations.Look(standing.Right));
        var ahead = road.Line.AtDistance(200f);
        var slow = RivalsTrial.Drive(
            CarFactory.Build(CarDesigns.Find("car30")!, ahead.At(0f, 0.3f), Rotations.Look(ahead.Forward)),
            path,
            d => d.targetSpeedMultiplier = 0.3f
        );
        var crates = Enumerable
            .Range(0, 4)
            .Select(i => Crate(road.Line.AtDistance(1000f + 230f * i).At(2.5f * (i % 3 - 1), 0.5f)))
            .ToList();
        var places = crates.ConvertAll(c => c.Transform.Position);

        RivalsTrial.Race(test.Game, cars, 5, 600f);
        output.WriteLine(string.Join(", ", cars.Append(slow).Select(c => $"{c.Car.Name}: {c.Progress:0} m, {c.Touches} touches")));
        Assert.All(cars, c => Assert.Equal((true, 0), (c.Laps.Count >= 5, c.Touches)));
        Assert.True(slow.Progress > 500f);
        Assert.All(crates.Zip(places), c => Assert.InRange(Vector3.Distance(c.First.Transform.Position, c.Second), 0f, 0.5f));
    }

    static SceneObject Crate(Vector3 position)
    {
        var crate = new SceneObject("Crate") { Layer = Layers.RoadObstacles };
        crate.Transform.Position = position;
        crate.AddComponent<BoxCollider>(c => c.Size = Vector3.One);
        crate.AddComponent<RigidBody>(b => b.Mass = 40f);
        return crate;
    }

    /// <summary>
    /// The player's car stays beside the rival for a whole lap, on one edge of the road: on the inside of some curves, and the outside of
    /// others.
    /// </summary>
    [Theory]
    [InlineData(-1f)]
    [InlineData(1f)]
    public void A_rival_leaves_room_for_a_car_beside_it(float side)
    {
        using var test = NewGame();
        var line = Road.Line;
        var rival = RivalsTrial.Load(test.Game, Road, Cars("car15"), d => d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness)[0];
        var player = CarFactory.Build(CarDesigns.Find("car33")!, line.AtDistance(300f).At(0f, 0.3f));
        test.Seconds(0.1f);
        var start = line.AtDistance(line.Length - 9f);
        rival.Car.Transform.Position = start.At(-2f * side, 0.3f);
        for (var time = 0f; rival.Laps.Count < 1 && time < 100f; time += Step)
        {
            var near = line.Samples.MinBy(s => Vector3.DistanceSquared(s.Position, rival.Car.Transform.Position));
            var at = line.AtDistance(near.Distance + Vector3.Dot(rival.Car.Transform.Position - near.Position, near.Forward));
            const float edgeRoom = 1.8f; // from the car's middle
            player.Transform.SetPositionAndRotation(at.At(side * (at.Width / 2f - edgeRoom), 0.1f), Rotations.Look(at.Forward));
            player.Rigidbody!.Velocity = at.Forward * rival.Car.Stats.currentSpeed / 3.6f;
            player.Rigidbody.AngularVelocity = Vector3.Zero;
            test.Frame();
        }
        output.WriteLine($"{rival.Laps.Count} laps, {rival.Touches} touches, {rival.Off:0.0} s beside the road");
        Assert.Equal((1, 0), (rival.Laps.Count, rival.Touches));
        Assert.InRange(rival.Off, 0f, 0.5f);
    }

    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(1f / 144f)]
    public void A_police_car_keeps_up_and_gets_out_of_a_dead_end(float frameSeconds)
    {
        using var test = new TestGame(frameSeconds: frameSeconds);
        VehicleContent.Register(test.Game);
        test.Game.Scenes.Register(PoliceScene.Definition);
        test.Game.Scenes.Load(PoliceScene.Definition.Name);
        var maxDistance = 0f;
        for (var second = 0; second < 120; second++)
        {
            test.Seconds(1f);
            maxDistance = MathF.Max(maxDistance, Read("distance"));
            if (second == 20)
                Assert.InRange(Read("metresFromDeadEnd"), 15f, 1000f);
        }
        Assert.InRange(maxDistance, 0f, 60f);

        float Read(string figure)
        {
            Assert.True(test.Game.NamedValues.TryRead(figure, out var value));
            return (float)value;
        }
    }
}
