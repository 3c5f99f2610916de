using System.Numerics;
using ZarnWorld;

namespace WorldTests;

public class TrafficTests
{
    const float Step = 0.02f;

    /// <summary>Creates traffic with this many cars, on free places all over the city.</summary>
    static TrafficFlow Fill(int count)
    {
        var random = new Random(3);
        var (flow, streets) = (new TrafficFlow(TrafficLanes.OfCity, random), TrafficLanes.OfCity.Streets);
        while (flow.Cars.Count < count)
        {
            var lane = streets[random.Next(streets.Count)];
            if (lane.Length < 40f || !flow.IsFree(lane, lane.Length / 2f, 20f))
                continue;
            var car = new FlowingCar();
            car.Begin(lane, lane.Length / 2f, random);
            flow.Add(car);
        }
        return flow;
    }

    static bool Touch(FlowingCar a, FlowingCar b)
    {
        const float width = 1.75f;
        if (Vector3.DistanceSquared(a.Place, b.Place) > 30f)
            return false;
        for (var i = -1; i <= 1; i++)
        for (var k = -1; k <= 1; k++)
            if (Vector3.Distance(a.Place + a.Forward * (i * 1.4f), b.Place + b.Forward * (k * 1.4f)) < width)
                return true;
        return false;
    }

    [Fact]
    public void Nobody_drives_into_another_and_every_crossing_clears()
    {
        var flow = Fill(200);
        var metres = 0f;
        for (var time = 0f; time < 120f; time += Step)
        {
            flow.Step(Step);
            metres += flow.Cars.Sum(static car => car.Speed) * Step;
            if (flow.Cars.Find(static car => car.Standing > 20f) is { } one)
                Assert.Fail($"At {one.Place} somebody stands for ever after {time:0} s.");
            if ((int)(time / Step) % 10 > 0)
                continue;
            for (var i = 0; i < flow.Cars.Count; i++)
            for (var k = i + 1; k < flow.Cars.Count; k++)
                Assert.False(Touch(flow.Cars[i], flow.Cars[k]), $"Two touch at {flow.Cars[i].Place} after {time:0.0} s.");
        }
        Assert.True(metres / flow.Cars.Count / 120f > 6f, $"They only do {metres / flow.Cars.Count / 120f} m/s.");
    }

    /// <summary>
    /// The first car has already reserved its turn when the second one pulls out in front of it. Each could then wait for the other
    /// forever.
    /// </summary>
    [Fact]
    public void Two_never_wait_for_each_other()
    {
        var (flow, random) = (new TrafficFlow(TrafficLanes.OfCity, new Random(3)), new Random(3));
        var lane = TrafficLanes.OfCity.Streets.First(static lane => lane.Length > 80f && lane.Next.Count > 1 && !lane.Next[0].IsFree);
        var (quick, between) = (new FlowingCar(), new FlowingCar());
        quick.Begin(lane, lane.Length - 45f, random, speed: 14f);
        flow.Add(quick);
        flow.Step(Step);
        Assert.NotEmpty(quick.Turns);
        do between.Begin(lane, lane.Length - 18f, random, speed: 0f);
        while (between.Way[1] == quick.Way[1]);
        flow.Add(between);
        for (var time = 0f; time < 15f; time += Step)
            flow.Step(Step);
        Assert.DoesNotContain(lane, flow.Cars.Select(static car => car.Lane));
    }

    [Fact]
    public void One_stops_for_whoever_stands_in_his_lane_and_loses_patience_with_the_player_alone()
    {
        var flow = Fill(1);
        var car = flow.Cars[0];
        var there = car.Lane.PlaceAt(car.At + 18f);
        foreach (var isPlayers in (bool[])[false, true])
        {
            for (var time = 0f; time < 8f; time += Step)
            {
                flow.Others.Clear();
                flow.Others.Add(new(there, default, 0.4f, isPlayers));
                flow.Step(Step);
            }
            Assert.InRange(Vector3.Distance(car.Place, there) - FlowingCar.Half, 1f, 5f);
            Assert.Equal(isPlayers, car.HeldUp > 3f);
        }
        // Nose to nose with the player, the car backs off in the end.
        var farthest = 0f;
        for (var time = 0f; time < 9f; time += Step)
        {
            flow.Step(Step);
            farthest = MathF.Max(farthest, Vector3.Distance(car.Place, there) - FlowingCar.Half);
        }
        Assert.InRange(farthest, 7f, 12f);
        flow.Others.Clear();
        for (var time = 0f; time < 4f; time += Step)
            flow.Step(Step);
        Assert.True(car.Speed > 4f);
    }

    /// <summary>The player approaches on the crossing street, without reserving the junction as other cars do.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_pulls_out_before_the_player(bool isThere)
    {
        const float metresAway = 20f;
        const float speed = 14f; // In m/s.
        const float arrives = 3f; // In seconds.
        var (flow, random) = (new TrafficFlow(TrafficLanes.OfCity, new Random(3)), new Random(3));
        var car = new FlowingCar();
        TrafficLane? across = null;
        foreach (var lane in TrafficLanes.OfCity.Streets.Where(static lane => lane.Length > 2f * metresAway))
        {
            car.Begin(lane, lane.Length - metresAway, random);
            var way = lane.WayAt(lane.Length);
            across = car.Way[1]
                .crossed.Keys.FirstOrDefault(turn =>
                    MathF.Abs(Vector3.Dot(turn.WayAt(0f), way)) < 0.2f && Vector3.Dot(turn.WayAt(0f), turn.WayAt(turn.Length)) > 0.99f
                );
            if (across is not null)
                break;
        }
        flow.Add(car);
        var entered = float.MaxValue;
        for (var time = 0f; time < 10f && entered == float.MaxValue; time += Step)
        {
            flow.Others.Clear();
            var there = across!.PlaceAt(0f) + across.WayAt(0f) * ((time - arrives) * speed);
            if (isThere)
                flow.Others.Add(new(there, across.WayAt(0f) * speed, 1f, IsPlayers: true));
            flow.Step(Step);
            if (car.Lane.IsTurn)
                entered = time;
        }
        if (isThere)
            Assert.InRange(entered, arrives + 0.5f, 9f);
        else
            Assert.InRange(entered, 0.5f, arrives);
    }

    /// <summary>The player parks on a junction, or in the middle of a street, and stays there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_cant_get_on_goes_another_way_and_so_do_those_behind_him(bool isOnJunction)
    {
        var (flow, random) = (new TrafficFlow(TrafficLanes.OfCity, new Random(3)), new Random(3));
        var lane = TrafficLanes.OfCity.Streets.First(static lane => lane.Length > 90f && lane.Next.Count > 1 && !lane.Next[0].IsFree);
        for (var i = 0; i < 4; i++)
        {
            var car = new FlowingCar();
            car.Begin(lane, lane.Length - 30f - 12f * i, random, speed: 0f);
            flow.Add(car);
        }
        var there = isOnJunction ? lane.Next[0].PlaceAt(lane.Next[0].Length / 2f) : lane.PlaceAt(lane.Length - 12f);
        var waiting = flow.Cars.ToList();
        for (var time = 0f; time < 75f && waiting.Count > 0; time += Step)
        {
            flow.Others.Clear();
            for (var part = -1.5f; part <= 1.5f; part += 1.5f)
                flow.Others.Add(new(there + Vector3.UnitX * part, default, 1f, IsPlayers: true));
            flow.Step(Step);
            waiting.RemoveAll(car => Vector3.Distance(car.Place, there) > 70f);
        }
        Assert.True(waiting.Count == 0, $"{waiting.Count} still wait.");
    }
}
