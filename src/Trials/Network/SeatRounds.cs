using System.Collections;
using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// The script word <c>seats ROUNDS</c>: all players of a match whose scripts use it get out of their cars and back in at the same moments.
/// Each program checks what it shows: everybody must be at the wheel of their own car, or free to walk beside it.
/// </summary>
public sealed class SeatRounds
{
    /// <summary>Length of a round by the server's clock. Players get out at its beginning and back in halfway through.</summary>
    const double RoundSeconds = 12.0;

    /// <summary>
    /// Seconds after the key press until everything must be right. A bad connection may lose the same message several times.
    /// </summary>
    const double MaxWaitSeconds = 5.5;

    /// <summary>Maximum distance between a player and the body of their car, in meters.</summary>
    const float MaxSideDistance = 1.5f;

    /// <summary>Maximum difference in height between a player and their car, in meters.</summary>
    const float MaxHeightDifference = 0.4f;

    const int TapFrames = 3;

    readonly Game game;
    int rounds;
    int faults;

    /// <summary>Total time between the key presses and the moments when this screen showed the right state, in seconds.</summary>
    double waited;

    /// <summary>Longest time between a key press and the moment when this screen showed the right state, in seconds.</summary>
    double longest;

    SeatRounds(Game game) => this.game = game;

    public static void AddTo(Game game) => game.ScriptCommands.Add("seats", arguments => new SeatRounds(game).Run(arguments));

    IEnumerator Run(ScriptArguments arguments)
    {
        var wanted = (int)arguments.Number("the number of rounds");
        arguments.End();
        if (MatchNetworkManager.Instance.Alive() is not { IsClientConnected: true } network)
            throw new ScriptFailure("no match is open");
        game.NamedValues.Offer("seatRounds", network, () => rounds);
        game.NamedValues.Offer("seatFaults", network, () => faults);
        game.NamedValues.Offer("seatSeconds", network, () => longest);
        var begin = (Math.Floor(network.Client.ServerNow / RoundSeconds) + 1.0) * RoundSeconds;
        for (var half = 0; half < 2 * wanted; half++)
        {
            var isDriving = half % 2 == 1;
            var moment = begin + half * RoundSeconds / 2.0;
            while (network.Client.ServerNow < moment)
                yield return null;
            // A player who is out of step may already be in the right state. Another key press would only undo that.
            if (IsAtWheel(network) != isDriving)
            {
                game.Input.Set(Key.F, true);
                for (var i = 0; i < TapFrames; i++)
                    yield return null;
                game.Input.Set(Key.F, false);
            }
            var right = moment;
            while (network.Client.ServerNow < moment + MaxWaitSeconds)
            {
                if (FindFaults(network, isDriving).Any())
                    right = network.Client.ServerNow;
                yield return null;
            }
            waited += right - moment;
            longest = Math.Max(longest, right - moment);
            foreach (var fault in FindFaults(network, isDriving))
            {
                faults++;
                Log.Warning($"Round {half / 2 + 1}, {(isDriving ? "in" : "out")}: {fault}.");
            }
            if (isDriving)
                rounds++;
        }
        Log.Info($"{rounds} rounds in and out, {faults} faults; right after {waited / (2 * wanted):0.0} s, at most {longest:0.0} s.");
    }

    static bool IsAtWheel(MatchNetworkManager network) =>
        network.Client.Spawned.Values.Any(static one => one && one.IsLocalPlayer && one.GetComponent<TankAuthority>());

    static IEnumerable<string> FindFaults(MatchNetworkManager network, bool isDriving)
    {
        var all = network.Client.Spawned.Values.Where(static one => one).ToList();
        var cars = all.Where(static one => one.GetComponent<TankAuthority>()).ToList();
        foreach (var car in cars)
        {
            var owner = car.GetComponent<PlayerMatchData>()!;
            var figures = all.Where(one =>
                    one.SceneObject.ActiveInHierarchy
                    && one.GetComponent<Player>()
                    && one.GetComponent<PlayerMatchData>()?.playfabID == owner.playfabID
                )
                .ToList();
            var problem = isDriving ? FaultAtWheel(car, figures) : FaultOnFoot(car, figures, cars);
            if (problem is not null)
                yield return $"{owner.playerName} {(owner.IsOwn ? "(here) " : "")}{problem}";
        }
    }

    static string? FaultAtWheel(NetworkIdentity car, List<NetworkIdentity> figures)
    {
        if (!car.GetComponent<TankAuthority>()!.isControlled)
            return "doesn't sit in his car";
        if (figures.Count > 0)
            return "sits in his car and stands beside it";
        if (car.IsOwned && !car.IsLocalPlayer)
            return "can't drive";
        return null;
    }

    static string? FaultOnFoot(NetworkIdentity car, List<NetworkIdentity> figures, List<NetworkIdentity> cars)
    {
        if (car.GetComponent<TankAuthority>()!.isControlled)
            return "still sits in his car";
        if (figures is not [var figure])
            return $"is seen {figures.Count} times";
        if (figure.GetComponent<Player>()!.IsChangingSeat)
            return "is still on his way";
        if (figure.IsOwned && !figure.IsLocalPlayer)
            return "can't walk";
        var position = figure.Transform.Position;
        if (cars.Any(one => DistanceTo(one, position) <= 0f))
            return $"stands in a car at {position}";
        if (DistanceTo(car, position) > MaxSideDistance)
            return $"stands {DistanceTo(car, position):0.0} m from his car";
        return MathF.Abs(position.Y - car.Transform.Position.Y) > MaxHeightDifference
            ? $"stands {position.Y - car.Transform.Position.Y:0.0} m higher than his car"
            : null;
    }

    /// <summary>Returns the horizontal distance from the car's body, in meters.</summary>
    static float DistanceTo(NetworkIdentity car, Vector3 position)
    {
        var bounds = car.GetComponent<CarModel>()!.BodyBounds;
        var from = Vector3.Abs(car.Transform.InverseTransformPoint(position) - bounds.Center) - bounds.Extents;
        return MathF.Max(from.X, from.Z);
    }
}
