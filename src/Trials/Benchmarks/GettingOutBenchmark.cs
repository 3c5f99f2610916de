using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Puts the player's car in random places all over the city, half of them narrow. In each place, the player gets out and back in twice. In
/// every third place, the player then resets the car, and gets out and back in once more. Reports where the player can't move or drive, and
/// where the car hangs in the air. The argument is the number of places, optionally followed by a comma and the number of the first one.
/// </summary>
sealed class GettingOutBenchmark
{
    const int UsualPlaces = 1000;

    /// <summary>Number of places close together that are tested before moving on, because a new area takes time to load.</summary>
    const int PlacesPerVisit = 10;

    /// <summary>Maximum distance between the places of a visit and its center, in meters.</summary>
    const float VisitRadius = 45f;

    const int MaxAttempts = 3000;

    /// <summary>Room beside the car that a driver needs to get out, in meters.</summary>
    const float DoorRoom = 0.9f;

    /// <summary>Height above the ground from which the car is dropped at a new place, in meters.</summary>
    const float DropHeight = 0.25f;

    /// <summary>Cosine of the steepest slope that the car is parked on.</summary>
    const float MinUpright = 0.95f;

    const float SettlingSeconds = 1f;

    /// <summary>
    /// Time until every part of the city has noticed that the car is elsewhere, in seconds. Only then does loading start.
    /// </summary>
    const float NoticingSeconds = 1f;

    const float MaxLoadingSeconds = 20f;

    /// <summary>Maximum time from pressing the key until the player can walk or drive, in seconds.</summary>
    const float MaxChangeSeconds = 3f;

    /// <summary>Time for which the player tries to walk in each direction, in seconds.</summary>
    const float StepSeconds = 0.4f;

    /// <summary>Distance, in meters, that the player must be able to walk within <see cref="StepSeconds"/>.</summary>
    const float MinStep = 0.25f;

    /// <summary>Distance between the wheels and the ground, in meters, above which the car floats.</summary>
    const float MaxGap = 0.12f;

    const int Solid = Layers.All & ~(1 << Layers.Map | 1 << Layers.GettingIn | 1 << Layers.Covers | 1 << Layers.DrivingTriggers);
    const int Surroundings = Solid & ~(1 << Layers.Vehicles | 1 << Layers.VehicleWheels | 1 << Layers.Character | 1 << Layers.Hitboxes);

    public static readonly Benchmark Definition = new(
        "getting-out",
        "whether the player gets stuck after getting out of the car and back in, at 1,000 places; option: number of places",
        static game => new GettingOutBenchmark(game).Run(UsualPlaces, first: 0)
    )
    {
        RunOn = static (game, what) =>
        {
            var numbers = Array.ConvertAll(what.Split(','), static number => int.Parse(number, CultureInfo.InvariantCulture));
            return new GettingOutBenchmark(game).Run(numbers[0], numbers.ElementAtOrDefault(1));
        },
    };

    readonly Game game;
    readonly Vehicle car;
    readonly List<string> faults = [];
    int places;
    int narrow;
    int notAtDoor;

    GettingOutBenchmark(Game game)
    {
        this.game = game;
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        game.PlayUntil("garageReady");
        OnlineGameSpawner.Instance!.EnterCity();
        Play(1f);
        game.PlayUntil("isDriving");
        Play(3f);
        car = VehicleManager.Instance!.PlayerVehicle!;
        GP_Environment.Instance!.GetComponent<CityTraffic>()!.Enabled = false;
    }

    JsonObject Run(int count, int first)
    {
        for (var visit = first / PlacesPerVisit; places < count; visit++)
        {
            var chance = new Random(visit);
            var center = RandomPlace(chance);
            Put(CityLand.On(center, DropHeight), 0f);
            Play(NoticingSeconds);
            for (var left = MaxLoadingSeconds; left > 0f && !GP_Environment.Instance!.IsFilled; left -= 0.5f)
                Play(0.5f);
            for (var i = 0; i < PlacesPerVisit && places < count; i++)
                if (FindPlace(chance, center, isNarrow: i % 2 == 0) is var (position, heading))
                    Test(position, heading);
        }
        return new()
        {
            ["places"] = places,
            ["narrow"] = narrow,
            ["no room at the doors"] = notAtDoor,
            ["faults"] = new JsonArray([.. faults.Select(static fault => (JsonNode)fault)]),
        };
    }

    // ---- Places ----

    static Vector2 RandomPlace(Random chance)
    {
        var edge = CityPlan.Streets.Edges[chance.Next(CityPlan.Streets.Edges.Count)];
        return Beside(edge, chance);
    }

    /// <summary>Returns a random place between the houses and the middle of the street, or just behind the house fronts.</summary>
    static Vector2 Beside(StreetNet.Edge edge, Random chance)
    {
        const float behind = 12f;
        var depth = CityPlan.Streets.Streets[edge.Street].Kind.ToFronts + behind;
        return edge.From + edge.Along * (edge.Length * chance.NextSingle()) + edge.Toward * (depth * chance.NextSingle() - behind);
    }

    /// <summary>Finds a place that the car fits into. Returns null if there is none nearby.</summary>
    (Vector3 Position, float Heading)? FindPlace(Random chance, Vector2 center, bool isNarrow)
    {
        StreetNet.Edge[] near =
        [
            .. CityPlan.Streets.Edges.Where(edge => Vector2.Distance((edge.From + edge.To) / 2f, center) < VisitRadius + edge.Length / 2f),
        ];
        for (var attempt = 0; attempt < MaxAttempts; attempt++)
        {
            var edge = near[chance.Next(near.Length)];
            var place = Beside(edge, chance);
            var heading = chance.Next(2) == 0 ? chance.Next(360) : Util.HorizontalAngle(new(edge.Along.X, 0f, edge.Along.Y));
            if (Vector2.Distance(place, center) > VisitRadius || CityPlan.Get().HasHouse(place))
                continue;
            var above = CityLand.On(place, 1.5f);
            if (!Physics.Raycast(above, -Vector3.UnitY, out var ground, 3f, Surroundings) || ground.Normal.Y < MinUpright)
                continue;
            if (ground.Transform.SceneObject.Layer != Layers.Ground)
                continue;
            var position = ground.Point + DropHeight * Vector3.UnitY;
            if (!IsFree(position, heading))
                continue;
            if (isNarrow && (IsFree(position, heading, DoorRoom) || IsFree(position, heading, -DoorRoom)))
                continue;
            narrow += isNarrow ? 1 : 0;
            return (position, heading);
        }
        return null;
    }

    /// <param name="aside">
    /// Width of the space beside the car that must also be free, in meters. Positive on the right, negative on the left.
    /// </param>
    bool IsFree(Vector3 position, float heading, float aside = 0f)
    {
        const float gap = 0.05f;
        Span<Collider?> found = new Collider?[8];
        var (box, rotation) = (car.GetComponent<CarModel>()!.BodyBounds, Rotations.FromEuler(0f, heading, 0f));
        var center = box.Center + new Vector3(aside / 2f, 0.15f, 0f);
        var half = box.Extents + new Vector3(MathF.Abs(aside) / 2f + gap, 0f, gap);
        var count = Physics.OverlapBox(position + Vector3.Transform(center, rotation), half, rotation, found, Solid);
        foreach (var one in found[..count])
            if (!one!.Transform.IsChildOf(car.Transform))
                return false;
        return true;
    }

    void Put(Vector3 position, float heading)
    {
        car.Transform.SetPositionAndRotation(position, Rotations.FromEuler(0f, heading, 0f));
        if (car.Rigidbody is not { IsKinematic: false } body)
            return;
        body.Velocity = default;
        body.AngularVelocity = default;
    }

    // ---- The test ----

    void Test(Vector3 position, float heading)
    {
        game.Input.Set(Key.Space, true);
        Put(position, heading);
        Play(SettlingSeconds);
        game.Input.Set(Key.Space, false);
        if (Vector3.Distance(car.Transform.Position, position) > 1f || car.Transform.Up.Y < MinUpright)
            return; // The car can't stand here.
        places++;
        var number = places;
        var isFine = GetOut("first") && GetIn("first") && GetOut("second") && GetIn("second");
        if (isFine && number % 3 == 0)
        {
            // The reset drops the car onto the street.
            Press(Key.R);
            isFine = GetOut("after a reset") && GetIn("after a reset");
        }
        if (!isFine)
            Recover();

        bool GetOut(string time)
        {
            Press(Key.F);
            if (!PlayUntil(static () => Walker is { IsChangingSeat: false }, MaxChangeSeconds))
                return Report(time, Walker is null ? "can't get out" : "never finishes getting out");
            if (GapBelowWheels() is > MaxGap and var gap)
                Report(time, $"the car hangs {gap:0.00} m above the ground");
            var walker = Walker!.Transform;
            Play(0.2f);
            var from = walker.Position;
            if (MathF.Abs(car.Transform.InverseTransformPoint(from).Z) > 2f)
            {
                notAtDoor++;
                Log.Info(FormattableString.Invariant($"No room at {car.Transform.Position} {heading:0}"));
            }
            if (from.Y < car.Transform.Position.Y - 1.5f)
                Report(time, $"falls {car.Transform.Position.Y - from.Y:0.0} m");
            foreach (var key in (Key[])[Key.W, Key.S, Key.A, Key.D])
            {
                game.Input.Set(key, true);
                Play(StepSeconds);
                game.Input.Set(key, false);
                if (Vector3.Distance(walker.Position with { Y = from.Y }, from) < MinStep)
                    continue;
                walker.Position = from;
                Play(0.1f);
                return true;
            }
            return Report(time, $"can't walk at {from}");
        }

        bool GetIn(string time)
        {
            if (!TankAuthority.CarInReach)
                return Report(time, $"can't reach the car from {Walker!.Transform.Position}");
            Press(Key.F);
            return PlayUntil(() => Walker is null && car.Enabled && VehicleManager.Instance!.PlayerVehicle == car, MaxChangeSeconds)
                || Report(time, "can't get in");
        }

        bool Report(string time, string what)
        {
            var fault = FormattableString.Invariant(
                $"{number}: {car.Transform.Position.X:0.0} {car.Transform.Position.Y:0.0} {car.Transform.Position.Z:0.0}, {heading:0}°, {time}: {what}"
            );
            faults.Add(fault);
            Log.Info(fault);
            return false;
        }
    }

    /// <summary>Seats the player in the car again, so that the next place can be tested.</summary>
    void Recover()
    {
        if (Walker is { } walker)
            Events.UIGamePlay.DriveCarButtonClicked.Call(car.SceneObject, walker.SceneObject);
        if (!PlayUntil(() => Walker is null && car.Enabled, MaxChangeSeconds))
            throw new ScriptFailure("The player can't get back into the car.");
    }

    static Player? Walker => SceneObject.FindAll<Player>().FirstOrDefault(static one => one.IsLocalPlayer);

    /// <summary>Returns the distance between the ground and the wheel that is closest to it, in meters.</summary>
    float GapBelowWheels()
    {
        var least = float.PositiveInfinity;
        foreach (var wheel in car.Wheels)
            if (
                wheel is { Instance: { } tire, Model: { } model }
                && Physics.Raycast(model.Position, -Vector3.UnitY, out var ground, 50f, Surroundings)
            )
                least = MathF.Min(least, ground.Distance - tire.CurrentRadius);
        return least;
    }

    // ---- Time ----

    void Press(Key key)
    {
        game.Input.Set(key, true);
        Play(2f * FrameSeconds);
        game.Input.Set(key, false);
        Play(FrameSeconds);
    }

    const float FrameSeconds = 1f / 30f;

    void Play(float seconds) => game.Play(seconds, FrameSeconds);

    bool PlayUntil(Func<bool> isReached, float maxSeconds)
    {
        for (; maxSeconds > 0f && !isReached(); maxSeconds -= FrameSeconds)
            Play(FrameSeconds);
        return isReached();
    }
}
