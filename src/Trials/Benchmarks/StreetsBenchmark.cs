using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Rigwork;

namespace ZarnTrials;

/// <summary>
/// Drives through all streets of the city and watches its traffic and pedestrians: whether they run into each other or block the road, how
/// often a player sees any, and how much processor time they cost. The argument is the number of minutes.
/// </summary>
sealed class StreetsBenchmark
{
    const float UsualMinutes = 10f;
    const float LookInterval = 5f;

    /// <summary>Distance, in meters, up to which a player notices a car.</summary>
    const float CarViewDistance = 160f;

    /// <summary>Distance, in meters, up to which a player notices a pedestrian.</summary>
    const float PersonViewDistance = 90f;

    /// <summary>Speed, in m/s, above which a car counts as moving.</summary>
    const float MovingSpeed = 1f;

    /// <summary>Distance covered in a single frame, in meters, above which the player's car must have been reset.</summary>
    const float ResetDistance = 5f;

    public static readonly Benchmark Definition = new(
        "streets",
        "traffic and pedestrians in the city, for 10 minutes; option: minutes",
        static game => new StreetsBenchmark(game).Run(UsualMinutes)
    )
    {
        RunOn = static (game, minutes) => new StreetsBenchmark(game).Run(float.Parse(minutes, CultureInfo.InvariantCulture)),
    };

    readonly Game game;
    readonly ScriptedDriver driver;
    readonly CityTraffic traffic;
    readonly Passersby people;
    readonly HashSet<(object, object)> touching = [];
    readonly List<string> touches = [];
    int looks;
    int withCars;
    int withPeople;
    int inPeople;
    int resets;
    readonly HashSet<TrafficCar> struck = [];
    readonly List<string> crashes = [];
    Vector3 lastPosition;
    float meters;
    float longestStanding;

    StreetsBenchmark(Game game)
    {
        this.game = game;
        var line = CityTour.Make();
        var (car, world) = CityDrive.Place(game, line);
        traffic = world.GetComponent<CityTraffic>()!;
        people = world.GetComponent<Passersby>()!;
        lastPosition = car.Transform.Position;
        driver = new(game, line, car, game.Input.Connect("gamepad"), Courage.Careful) { Limit = CityTour.LimitAt, IsInTraffic = true };
    }

    JsonObject Run(float minutes)
    {
        var (objectsEarly, frames) = (0, (int)(minutes * 60f / ScriptPlayer.FrameSeconds));
        var minute = Math.Min((int)(60f / ScriptPlayer.FrameSeconds), frames / 2);
        for (var frame = 0; frame < frames; frame++)
        {
            Frame();
            Watch();
            if (frame % (int)(LookInterval / ScriptPlayer.FrameSeconds) == 0 && frame > 0)
                Look();
            if (frame == minute)
                objectsEarly = Objects();
        }
        var (objectsLate, cars, walkers) = (Objects(), traffic.Driving.Count, people.Walking.Count);
        var (with, without) = TurnByTurn.Compare(game, Switch, () => driver.Frame(ScriptPlayer.FrameSeconds));
        return new()
        {
            ["kilometres"] = Math.Round(meters / 1000f, 1),
            ["putBack"] = resets,
            ["crashes"] = new JsonArray([.. crashes.Select(static crash => (JsonNode)crash)]),
            ["cars"] = cars,
            ["people"] = walkers,
            ["looksWithCars"] = Math.Round((double)withCars / looks, 2),
            ["looksWithPeople"] = Math.Round((double)withPeople / looks, 2),
            ["carsInCars"] = touches.Count,
            ["where"] = new JsonArray([.. touches.Take(8).Select(static where => (JsonNode)where)]),
            ["carsInPeople"] = inPeople,
            ["longestStandingSeconds"] = Math.Round(longestStanding),
            ["objectsAfterAMinute"] = objectsEarly,
            ["objectsAtTheEnd"] = objectsLate,
            ["millisecondsMore"] = Math.Round(with.Milliseconds - without.Milliseconds, 2),
            ["millisecondsWithout"] = Math.Round(without.Milliseconds, 2),
            ["bytesOfSteadyFrameMore"] = with.Bytes - without.Bytes,
        };
    }

    void Frame()
    {
        driver.Frame(ScriptPlayer.FrameSeconds);
        game.Frame(ScriptPlayer.FrameSeconds);
        game.EndFrame();
    }

    void Switch(bool on)
    {
        people.Enabled = on;
        foreach (var car in traffic.Driving)
            car.SceneObject.SetActive(on);
        foreach (var one in people.Walking)
            one.SceneObject.SetActive(on);
    }

    /// <summary>Counts all components of the traffic and the pedestrians, including those that are pooled.</summary>
    int Objects() =>
        traffic
            .GetComponentsInChildren<TrafficCar>(includeInactive: true)
            .Cast<Component>()
            .Concat(traffic.GetComponentsInChildren<Passerby>(includeInactive: true))
            .Sum(static one => one.GetComponentsInChildren<Component>(includeInactive: true).Length);

    void Watch()
    {
        var cars = traffic.Driving;
        for (var i = 0; i < cars.Count; i++)
        {
            if (!cars[i].IsReleased && cars[i].State.HeldUpSeconds == 0f)
                longestStanding = MathF.Max(longestStanding, cars[i].State.Standing);
            for (var k = i + 1; k < cars.Count; k++)
                Note(cars[i], cars[k], Overlaps(cars[i].Transform, cars[k].Transform));
            foreach (var one in people.Walking)
                if (Within(cars[i].Transform, one.Transform.Position, 0f) && touching.Add((cars[i], one)))
                    inPeople++;
        }
        if (VehicleManager.Instance?.PlayerVehicle is not { } own)
            return;
        var distance = Vector3.Distance(own.Transform.Position, lastPosition);
        if (distance > ResetDistance)
            resets++;
        else
            meters += distance;
        lastPosition = own.Transform.Position;
        foreach (var car in cars)
            if (!car.WasHit)
                struck.Remove(car);
            else if (struck.Add(car))
                crashes.Add($"{car.Transform.Position:0} at {own.Stats.currentSpeed:0} km/h");
        foreach (var one in people.Walking)
            if (Within(own.Transform, one.Transform.Position, 0f) && touching.Add((own, one)))
                inPeople++;
    }

    void Note(TrafficCar one, TrafficCar other, bool isOverlapping)
    {
        // Ignore cars that were hit: they lie wherever they were pushed.
        if (!isOverlapping || one.IsReleased || other.IsReleased)
            touching.Remove((one, other));
        else if (touching.Add((one, other)))
            touches.Add($"{one.Transform.Position:0} {other.Transform.Position:0}");
    }

    static bool Overlaps(Transform car, Transform other)
    {
        for (var part = -1; part <= 1; part++)
            if (Within(car, other.Position + other.Forward * (part * 1.9f), 0.6f))
                return true;
        return false;
    }

    static bool Within(Transform car, Vector3 position, float reach)
    {
        var at = car.InverseTransformPoint(position);
        return MathF.Abs(at.X) < 0.85f + reach && MathF.Abs(at.Z) < 2.1f + reach && MathF.Abs(at.Y) < 2f;
    }

    void Look()
    {
        looks++;
        if (traffic.Driving.Any(car => car.Velocity.Length() > MovingSpeed && IsSeen(car.Transform.Position, CarViewDistance)))
            withCars++;
        if (people.Walking.Any(one => IsSeen(one.Transform.Position, PersonViewDistance)))
            withPeople++;
    }

    static bool IsSeen(Vector3 position, float maxDistance)
    {
        var eye = GamePlayManager.Instance!.vehicleCamera!.Transform;
        var offset = position - eye.Position;
        return offset.Length() < maxDistance
            && Vector3.Dot(Vector3.Normalize(offset), eye.Forward) > 0.75f
            && !SightLines.OfCity.IsHidden(new(eye.Position.X, eye.Position.Z), new(position.X, position.Z), beside: 0f);
    }
}
