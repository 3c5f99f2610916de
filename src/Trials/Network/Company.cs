using System.Numerics;
using Rigwork;
using Rigwork.Core;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Script words for two who meet in the city: <c>beside RIGHT AHEAD</c> puts the player next to the other one, <c>ride COLUMN ROW LANE</c>
/// drives with him through the streets.
/// </summary>
public static class Company
{
    const float LookFrom = 3f,
        There = 25f; // metres
    const float Stands = 4f; // km/h

    /// <summary>Whoever is ahead waits, whoever is behind hurries: of the speed for each metre between them, and at most.</summary>
    const float Patience = 0.03f,
        Slowest = 0.35f,
        Quickest = 1.3f;

    /// <summary>Metres beyond which nobody is waited for.</summary>
    const float Lost = 150f;

    /// <summary>Metres between the points of a lane.</summary>
    const float LanePoints = 15f;

    public static void AddTo(Game game)
    {
        game.ScriptWords.Add("beside", Join);
        game.ScriptWords.Add("ride", Ride);
    }

    static IEnumerable<NetworkIdentity> Players =>
        MatchNetworkManager.Instance.Alive() is { IsClientConnected: true } network
            ? network.Client.Spawned.Values.Where(static one => one && one.SceneObject.ActiveInHierarchy)
            : throw new ScriptFailure("no match is open");

    static NetworkIdentity Own =>
        Players.FirstOrDefault(static one => one.IsLocalPlayer) ?? throw new ScriptFailure("the player isn't there");

    /// <summary>The other one's car while he drives, else himself.</summary>
    static NetworkIdentity? Other =>
        Players.FirstOrDefault(static one =>
            one.GetComponent<PlayerMatchData>() is { IsOwn: false }
            && (one.GetComponent<Player>() || one.GetComponent<TankAuthority>() is { isControlled: true })
        );

    /// <summary>In the other's own directions; who walks looks at him.</summary>
    static void Join(ScriptArguments arguments)
    {
        var (right, ahead) = (arguments.Number("metres to the right"), arguments.Number("metres ahead"));
        arguments.End();
        if (Other is not { } other)
            throw new ScriptFailure("nobody else is there");
        var (own, there) = (Own, other.Transform);
        var forward = Vector3.Normalize(there.Forward with { Y = 0f });
        var place = there.Position + right * new Vector3(forward.Z, 0f, -forward.X) + ahead * forward;
        if (!Physics.Raycast(place + LookFrom * Vector3.UnitY, -Vector3.UnitY, out var ground, 2f * LookFrom, 1 << Layers.Ground))
            throw new ScriptFailure("there is no ground");
        place = ground.Point;
        if (own.GetComponent<Vehicle>() is { Rigidbody: { } body })
        {
            (body.Position, body.Rotation) = (place + 0.1f * Vector3.UnitY, there.Rotation);
            (body.Velocity, body.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
            return;
        }
        own.Transform.SetPositionAndRotation(place, Rotations.Look((there.Position - place) with { Y = 0f }));
        own.GetComponent<ThirdPersonInput>()?.Camera.Alive()?.Jump();
    }

    /// <summary>The lane is so many metres to the right of the usual one. The figure <c>riding</c> is 1 until he is there.</summary>
    static void Ride(ScriptArguments arguments)
    {
        var corner = CityMap.Corner(arguments.Number("the column"), arguments.Number("the row"));
        var lane = arguments.Number("metres to the right");
        arguments.End();
        if (Own.GetComponent<Vehicle>() is not { } car)
            throw new ScriptFailure("the player has no car");
        var rider = car.SceneObject.GetOrAddComponent<Rider>();
        (rider.Car, rider.Corner, rider.Lane, rider.Enabled) = (car, corner, lane, true);
        rider.Seat();
        Game.Current.Figures.Offer("riding", rider, () => rider.Enabled ? 1 : 0);
    }

    /// <summary>Drives while the script goes on, as somebody at home would, by keys; at the end he stops.</summary>
    sealed class Rider : Component
    {
        /// <summary>Metres from his way, some time after he has set out: a reset has led him to another street.</summary>
        const float Astray = 30f,
            TimeToCorner = 20f;

        [Runtime]
        public Vehicle Car = null!;

        [Runtime]
        public Vector2 Corner;

        [Runtime]
        public float Lane;

        [Runtime]
        RoadLine line = null!;

        [Runtime]
        ScriptedDriver driver = null!;

        [Runtime]
        float seated;

        public void Seat()
        {
            var (net, place) = (CityPlan.Streets, Car.Transform.Position);
            var way = net.ShortestWay(net.NodeAt(new(place.X, place.Z)), net.NodeAt(Corner));
            // He is there at once.
            if (way.Count < 2)
            {
                Enabled = false;
                return;
            }
            // Alone he is one of the traffic.
            var isAlone = Other is null;
            line = isAlone ? CityRoute.InLanes(way) : LaneOf(CityRoute.Along(way), Lane);
            driver = new(Game.Current, line, Car, gamepad: null, Courage.Careful)
            {
                Limit = road => CityTour.LimitAt(road) * Hurry(Car),
                IsPutBackByGame = true,
                IsInTraffic = isAlone,
                IsPatient = isAlone,
            };
            seated = Time.Now;
        }

        protected override void OnFrame()
        {
            if (line.Length - line[driver.Place].Distance > There)
            {
                if (Time.Now - seated > TimeToCorner && Vector3.Distance(line[driver.Place].Position, Car.Transform.Position) > Astray)
                    Seat();
                driver.Frame(Time.Delta);
                return;
            }
            var (input, isStopping) = (Game.Current.Input, Car.Stats.currentSpeed > Stands);
            foreach (var key in (Key[])[Key.W, Key.A, Key.D, Key.R])
                input.Set(key, false);
            input.Set(Key.S, isStopping);
            Enabled = isStopping;
        }
    }

    static RoadLine LaneOf(RoadLine street, float right)
    {
        List<RoadPoint> points = [];
        for (var at = 0f; at <= street.Length; at += LanePoints)
        {
            var sample = street.AtDistance(at);
            var place = sample.At(right);
            points.Add(new(place.X, place.Z, place.Y) { Width = sample.Width });
        }
        return new(points, isClosed: false);
    }

    /// <summary>Times as fast as alone, to stay side by side.</summary>
    static float Hurry(Vehicle car)
    {
        if (Other is not { } other || Vector3.Distance(other.Transform.Position, car.Transform.Position) > Lost)
            return 1f;
        var ahead = Vector3.Dot(other.Transform.Position - car.Transform.Position, car.Transform.Forward);
        return Math.Clamp(1f + Patience * ahead, Slowest, Quickest);
    }
}
