/*
 * For each road, Run loads one field of cars and uses it for three measurements in a row: the race
 * itself, the computing cost of the drivers, and passing a parked car. The race is split in two so
 * that the leader can be read after two laps. Cost then needs the same cars still on the road,
 * while PassParkedCars sets up its own trial. All figures go into one object, with the road's name
 * at the start of each key.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using Rigwork.AI;

namespace ZarnTrials;

/// <summary>Lets ten different cars race each other on every road, starting with the slowest in front.</summary>
static class RivalsBenchmark
{
    const int Laps = 10;
    const float MaxLapSeconds = 130f;
    const int MeasuredFrames = 600;

    /// <summary>
    /// Distance from the middle of the road to a car parked on the left or right, in meters. Every third car is parked in the middle.
    /// </summary>
    const float ParkedOffset = 2.2f;

    /// <summary>
    /// The order matters twice: it is handed to RivalsTrial.Load for the race, and the index
    /// decides where along the road each car meets its parked one.
    /// </summary>
    static readonly string[] Field = ["car30", "car33", "car13", "car41", "car37", "car34", "car15", "car10", "car40", "car42"];

    public static readonly Benchmark Definition = new(
        "rivals",
        "ten AI drivers racing on every road; option: roads, such as Pass,Quarry",
        game => Run(game, RaceRoad.All)
    )
    {
        RunOn = (game, roads) => Run(game, Find(roads.Split(','))),
    };

    static IEnumerable<RaceRoad> Find(string[] names)
    {
        // The roads keep the order of RaceRoad.All, whatever order the option has, and a name
        // given twice is run once.
        var all = RaceRoad.All.ToList();
        UnknownNameException.Check(names, all.ConvertAll(road => road.Name));
        return all.Where(road => names.Contains(road.Name));
    }

    static JsonObject Run(Game game, IEnumerable<RaceRoad> roads)
    {
        var figures = new JsonObject();
        foreach (var road in roads)
        {
            var cars = RivalsTrial.Load(game, road, Field.Select(id => CarDesigns.Find(id)!), d =>
                d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness
            );
            // The same cars race on after the second lap, so the limits are 260 s for two laps and
            // 1040 s for the other eight.
            RivalsTrial.Race(game, cars, 2, 2 * MaxLapSeconds);
            // This must be read before the second call, which moves the cars on.
            var leader = cars.MaxBy(c => c.Progress)!;
            RivalsTrial.Race(game, cars, Laps, (Laps - 2) * MaxLapSeconds);
            figures[$"{road.Name}: leader after two laps"] = leader.Car.Name;
            foreach (var car in cars)
                figures[$"{road.Name}: {car.Car.Name}"] = Line(car);
            var (microseconds, bytes) = Cost(game, cars);
            figures[$"{road.Name}: µs a frame for all drivers"] = microseconds;
            figures[$"{road.Name}: bytes a frame"] = bytes;
            PassParkedCars(game, road, figures);
        }
        return figures;
    }

    /// <summary>Starts each car behind a parked one, at different places along the road.</summary>
    static void PassParkedCars(Game game, RaceRoad road, JsonObject figures)
    {
        var trial = new ParkedTrial(game, road);
        foreach (var gap in ParkedTrial.Gaps)
        {
            // Car i starts in the middle of its own tenth of the road: with ten cars, the first at
            // 5% of the length and the last at 95%. The parked car's offset repeats as -2.2, 0 and
            // 2.2 m. ToList runs each trial once, although the results are read several times
            // below.
            var results = Field
                .Select(
                    (id, i) =>
                        (
                            Car: id,
                            Result: trial.Run(
                                CarDesigns.Find(id)!,
                                gap,
                                road.Line.Length * (i + 0.5f) / Field.Length,
                                (i % 3 - 1) * ParkedOffset
                            )
                        )
                )
                .ToList();
            // The slowest result is always reported, and each failed one is added with the car's
            // name, so a slow failure appears in both places.
            var bad = results.FindAll(r => !r.Result.IsGood);
            figures[$"{road.Name}: {gap} m behind a parked car"] =
                $"slowest {results.MaxBy(r => r.Result.Seconds).Result}" + string.Concat(bad.Select(r => $"; {r.Car}: {r.Result}"));
        }
    }

    /// <summary>
    /// A car that has not finished a lap gets a best lap of 0.00, because DefaultIfEmpty supplies a
    /// zero to Min.
    /// </summary>
    static string Line(RacingCar car) =>
        FormattableString.Invariant(
            $"best lap {car.Laps.DefaultIfEmpty().Min():0.00} s, off {car.Off:0.0} s (longest {car.LongestOff:0.0}), {car.Touches} touches (cost at most {car.WorstTouch:0} km/h)"
        );

    /// <summary>Measures the AI drivers alone: each of them decides once more after the frame, and the result is discarded.</summary>
    static (double Microseconds, long Bytes) Cost(Game game, List<RacingCar> cars)
    {
        var drivers = cars.ConvertAll(c => c.Car.GetComponent<VehicleAIPathFollower>()!);
        var (times, bytes) = (new double[MeasuredFrames], 0L);
        for (var frame = 0; frame < MeasuredFrames; frame++)
        {
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            // Both counters start after the frame, so drawing and the drivers' regular decisions
            // are left out.
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            foreach (var driver in drivers)
            {
                // The driver changes this local variable, which is never assigned back to Base.
                var inputs = driver.Base!.Inputs;
                driver.OnUpdate(ref inputs);
            }
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        // The time is the median, element 300 of the 600 sorted values, so a few interrupted
        // frames do not shift it. The bytes are an average, rounded down: 1500 bytes in total give
        // 2 a frame.
        Array.Sort(times);
        return (Math.Round(times[MeasuredFrames / 2], 1), bytes / MeasuredFrames);
    }
}
