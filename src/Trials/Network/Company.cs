using System.Numerics;
using Rigwork;
using Rigwork.Core;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>The script command <c>ride COLUMN ROW LANE</c>, which drives through the city side by side with the other player.</summary>
public static class Company
{
    /// <summary>Distance to the end of the route, in meters, within which the player has arrived.</summary>
    const float ArrivalDistance = 25f;

    /// <summary>Speed, in km/h, below which the car counts as standing.</summary>
    const float StandingKmh = 4f;

    /// <summary>Change of speed for each meter between the players, as a share of the normal speed.</summary>
    const float SpeedChangePerMeter = 0.03f;

    /// <summary>Minimum speed while waiting for the other player, as a share of the normal speed.</summary>
    const float MinSpeedShare = 0.35f;

    /// <summary>Maximum speed while catching up with the other player, as a share of the normal speed.</summary>
    const float MaxSpeedShare = 1.3f;

    /// <summary>Distance between the players, in meters, above which neither waits for the other.</summary>
    const float MaxWaitingDistance = 150f;

    /// <summary>Distance between the points of a lane, in meters.</summary>
    const float LanePointSpacing = 15f;

    public static void AddTo(Game game) => game.ScriptCommands.Add("ride", Ride);

    static IEnumerable<NetworkIdentity> Players =>
        MatchNetworkManager.Instance.Alive() is { IsClientConnected: true } network
            ? network.Client.Spawned.Values.Where(static one => one && one.SceneObject.ActiveInHierarchy)
            : throw new ScriptFailure("no match is open");

    static NetworkIdentity Own =>
        Players.FirstOrDefault(static one => one.IsLocalPlayer) ?? throw new ScriptFailure("the player isn't there");

    /// <summary>The other player's car while they drive, otherwise their character.</summary>
    static NetworkIdentity? Other =>
        Players.FirstOrDefault(static one =>
            one.GetComponent<PlayerMatchData>() is { IsOwn: false }
            && (one.GetComponent<Player>() || one.GetComponent<TankAuthority>() is { isControlled: true })
        );

    /// <summary>
    /// Drives to a street corner, in a lane that is offset to the right. The named value <c>riding</c> is 1 until the player arrives.
    /// </summary>
    static void Ride(ScriptArguments arguments)
    {
        var corner = CityMap.Corner(arguments.Number("the column"), arguments.Number("the row"));
        var lane = arguments.Number("metres to the right");
        arguments.End();
        if (Own.GetComponent<Vehicle>() is not { } car)
            throw new ScriptFailure("the player has no car");
        var rider = car.SceneObject.GetOrAddComponent<Rider>();
        rider.Car = car;
        rider.Corner = corner;
        rider.Lane = lane;
        rider.Enabled = true;
        rider.Seat();
        Game.Current.NamedValues.Offer("riding", rider, () => rider.Enabled ? 1 : 0);
    }

    /// <summary>Drives with the keys like a human player while the script goes on, and stops at the end.</summary>
    sealed class Rider : Component
    {
        /// <summary>
        /// Distance to the route, in meters, above which a new one is planned: a reset has put the car on another street.
        /// </summary>
        const float OffRouteDistance = 30f;

        /// <summary>Time after planning a route during which the car may be away from it, in seconds.</summary>
        const float OffRouteGraceSeconds = 20f;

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
            var (net, position) = (CityPlan.Streets, Car.Transform.Position);
            var route = net.ShortestRoute(net.NearestNode(new(position.X, position.Z)), net.NearestNode(Corner));
            // The player is already there.
            if (route.Count < 2)
            {
                Enabled = false;
                return;
            }
            // Without another player, drive like the city's traffic.
            var isAlone = Other is null;
            line = isAlone ? CityRoute.InLanes(route) : LaneOf(CityRoute.Along(route), Lane);
            driver = new(Game.Current, line, Car, gamepad: null, Courage.Careful)
            {
                Limit = road => CityTour.LimitAt(road) * SpeedFactor(Car),
                IsPutBackByGame = true,
                IsInTraffic = isAlone,
                IsPatient = isAlone,
            };
            seated = Time.Now;
        }

        protected override void OnFrame()
        {
            if (line.Length - line[driver.Place].Distance > ArrivalDistance)
            {
                if (
                    Time.Now - seated > OffRouteGraceSeconds
                    && Vector3.Distance(line[driver.Place].Position, Car.Transform.Position) > OffRouteDistance
                )
                    Seat();
                driver.Frame(Time.Delta);
                return;
            }
            var (input, isStopping) = (Game.Current.Input, Car.Stats.currentSpeed > StandingKmh);
            foreach (var key in (Key[])[Key.W, Key.A, Key.D, Key.R])
                input.Set(key, false);
            input.Set(Key.S, isStopping);
            Enabled = isStopping;
        }
    }

    static RoadLine LaneOf(RoadLine street, float right)
    {
        List<RoadPoint> points = [];
        for (var at = 0f; at <= street.Length; at += LanePointSpacing)
        {
            var sample = street.AtDistance(at);
            var position = sample.At(right);
            points.Add(new(position.X, position.Z, position.Y) { Width = sample.Width });
        }
        return new(points, isClosed: false);
    }

    /// <summary>Returns the multiplier for the normal speed that keeps the players side by side.</summary>
    static float SpeedFactor(Vehicle car)
    {
        if (Other is not { } other || Vector3.Distance(other.Transform.Position, car.Transform.Position) > MaxWaitingDistance)
            return 1f;
        var ahead = Vector3.Dot(other.Transform.Position - car.Transform.Position, car.Transform.Forward);
        return Math.Clamp(1f + SpeedChangePerMeter * ahead, MinSpeedShare, MaxSpeedShare);
    }
}
