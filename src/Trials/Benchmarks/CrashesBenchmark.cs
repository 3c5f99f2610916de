using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Crashes the player's car into the city's traffic, parks it in the middle of junctions, and checks each time whether the traffic
/// recovers. The argument is the number of crashes; the car parks a third as often.
/// </summary>
sealed class CrashesBenchmark
{
    const int UsualCrashes = 60;

    /// <summary>Seconds for the traffic to appear around a new place.</summary>
    const float SettlingSeconds = 12f;

    /// <summary>Seconds that the player's car stays at the place of the crash.</summary>
    const float CrashedSeconds = 4f;

    /// <summary>Seconds that the player's car stays parked in the junction.</summary>
    const float ParkedSeconds = 40f;

    /// <summary>Seconds that the traffic gets to recover.</summary>
    const float RecoverySeconds = 60f;

    /// <summary>Distance to the crash or the parked car, in meters, within which stopped cars count.</summary>
    const float WatchedDistance = 70f;

    /// <summary>Horizontal distance from which the player watches the traffic, in meters.</summary>
    const float ViewDistance = 60f;

    /// <summary>Height from which the player watches the traffic, in meters.</summary>
    const float ViewHeight = 25f;

    /// <summary>Standing time, in seconds, after which a car counts as stuck.</summary>
    const float StuckSeconds = 20f;

    public static readonly Benchmark Definition = new(
        "crashes",
        "whether the city's traffic recovers from crashes and parked cars; option: number of crashes",
        static game => new CrashesBenchmark(game).Run(UsualCrashes)
    )
    {
        RunOn = static (game, count) => new CrashesBenchmark(game).Run(int.Parse(count, CultureInfo.InvariantCulture)),
    };

    readonly Game game;
    readonly Vehicle car;
    readonly CityTraffic traffic;
    readonly List<string> stuck = [];
    int struck;

    CrashesBenchmark(Game game)
    {
        this.game = game;
        (car, var world) = CityDrive.Place(game, CityTour.Make());
        traffic = world.GetComponent<CityTraffic>()!;
    }

    JsonObject Run(int crashes)
    {
        for (var i = 0; i < crashes; i++)
            Crash(i);
        for (var i = 0; i < crashes / 3; i++)
            Park(i);
        return new()
        {
            ["crashes"] = crashes,
            ["struck"] = struck,
            ["parked"] = crashes / 3,
            ["stuck"] = new JsonArray([.. stuck.Select(static one => (JsonNode)one)]),
        };
    }

    /// <summary>Hits a random car head-on, from the side or from behind, at 40 to 160 km/h.</summary>
    void Crash(int number)
    {
        Visit();
        var victim = traffic.Driving.Where(static one => !one.IsReleased).MinBy(_ => Game.Random.Next())!;
        var heading = number % 3 * 90f + 30f * Game.Random.NextSingle() - 15f;
        var from = Vector3.Transform(victim.Transform.Forward, Rotations.FromEuler(0f, heading, 0f));
        var speed = 11f + 33f * Game.Random.NextSingle();
        const float secondsToCrash = 0.5f;
        var position =
            victim.Transform.Position + victim.Velocity * secondsToCrash + from * (speed * secondsToCrash + 4f) + 0.4f * Vector3.UnitY;
        Put(position, -from, speed);
        Seconds(CrashedSeconds);
        if (traffic.Driving.Any(static one => one.WasHit))
            struck++;
        WatchTraffic(victim.Transform.Position, $"crash {number} at {speed * 3.6f:0} km/h");
    }

    /// <summary>Leaves the player's car at an angle in the middle of a junction.</summary>
    void Park(int number)
    {
        Visit();
        var lane = TrafficLanes
            .OfCity.Streets.Where(static lane => lane.Next.Count > 1)
            .MinBy(lane => Vector3.DistanceSquared(lane.PositionAt(lane.Length), car.Transform.Position))!;
        var turn = lane.Next[0];
        var position = turn.PositionAt(turn.Length / 2f);
        Put(position + 0.4f * Vector3.UnitY, Vector3.Transform(turn.DirectionAt(0f), Rotations.FromEuler(0f, 45f, 0f)), 0f);
        Seconds(ParkedSeconds);
        WatchTraffic(position, $"parked {number}");
    }

    void Put(Vector3 position, Vector3 forward, float speed)
    {
        var body = car.Rigidbody!;
        body.IsKinematic = false;
        car.Transform.SetPositionAndRotation(position, Rotations.Look(forward));
        body.Velocity = forward * speed;
        body.AngularVelocity = default;
    }

    /// <summary>Moves the player around the city until there is traffic nearby.</summary>
    void Visit()
    {
        do
        {
            var street = TrafficLanes.OfCity.Streets[Game.Random.Next(TrafficLanes.OfCity.Streets.Count)];
            Hover(street.PositionAt(street.Length / 2f));
            Seconds(SettlingSeconds);
        } while (!traffic.Driving.Any(static one => !one.IsReleased));
    }

    /// <summary>
    /// Holds the player's car in the air near the position: out of the way, but close enough for the traffic there to stay spawned.
    /// </summary>
    void Hover(Vector3 position)
    {
        car.Rigidbody!.IsKinematic = true;
        car.Transform.SetPositionAndRotation(position + new Vector3(0f, ViewHeight, -ViewDistance), Quaternion.Identity);
    }

    void WatchTraffic(Vector3 position, string what)
    {
        Hover(position);
        Seconds(RecoverySeconds);
        foreach (var one in traffic.Driving)
        {
            var seconds = MathF.Max(one.StrandedFor, one.State.Standing);
            if (seconds < StuckSeconds || Vector3.Distance(one.Transform.Position, position) > WatchedDistance)
                continue;
            string how;
            if (!one.IsReleased)
                how = "";
            else
                how = one.Transform.Up.Y < 0.9f ? ", overturned" : ", beside its lane";
            stuck.Add($"{what}: {one.Transform.Position:0} for {seconds:0} s{how}");
        }
    }

    void Seconds(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            game.Frame(0.02f);
            game.EndFrame();
        }
    }
}
