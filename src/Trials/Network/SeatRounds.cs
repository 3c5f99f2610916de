using System.Collections;
using System.Numerics;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// The script word <c>seats ROUNDS</c>: all players of a match whose scripts say it get out of their cars and in again in the same
/// moments, and each screen counts what it shows of them: everybody at his own wheel, or free beside his car.
/// </summary>
public sealed class SeatRounds
{
    /// <summary>How long a round lasts by the server's clock; its second half begins with getting in.</summary>
    const double RoundSeconds = 12.0;

    /// <summary>After the key: a bad line may lose the same news several times.</summary>
    const double LongestWait = 5.5;

    /// <summary>Metres from a body's side within which somebody stands beside his car, and by how much he may stand lower or
    /// higher.</summary>
    const float Beside = 1.5f,
        Step = 0.4f;
    const int TapFrames = 3;

    readonly Game game;
    int rounds,
        faults;

    /// <summary>Seconds from the key until this screen showed everybody where he belongs; of all, and the longest.</summary>
    double waited,
        longest;

    SeatRounds(Game game) => this.game = game;

    public static void AddTo(Game game) => game.ScriptWords.Add("seats", arguments => new SeatRounds(game).Run(arguments));

    IEnumerator Run(ScriptArguments arguments)
    {
        var wanted = (int)arguments.Number("the number of rounds");
        arguments.End();
        if (MatchNetworkManager.Instance.Alive() is not { IsClientConnected: true } network)
            throw new ScriptFailure("no match is open");
        game.Figures.Offer("seatRounds", network, () => rounds);
        game.Figures.Offer("seatFaults", network, () => faults);
        game.Figures.Offer("seatSeconds", network, () => longest);
        var begin = (Math.Floor(network.Client.ServerNow / RoundSeconds) + 1.0) * RoundSeconds;
        for (var half = 0; half < 2 * wanted; half++)
        {
            var isDriving = half % 2 == 1;
            var moment = begin + half * RoundSeconds / 2.0;
            while (network.Client.ServerNow < moment)
                yield return null;
            // Who has fallen out of step is counted by what was seen; one key more would only turn it round.
            if (IsAtWheel(network) != isDriving)
            {
                game.Input.Set(Key.F, true);
                for (var i = 0; i < TapFrames; i++)
                    yield return null;
                game.Input.Set(Key.F, false);
            }
            var right = moment;
            while (network.Client.ServerNow < moment + LongestWait)
            {
                if (Look(network, isDriving).Any())
                    right = network.Client.ServerNow;
                yield return null;
            }
            (waited, longest) = (waited + right - moment, Math.Max(longest, right - moment));
            foreach (var fault in Look(network, isDriving))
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

    static IEnumerable<string> Look(MatchNetworkManager network, bool isDriving)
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

    static string? FaultAtWheel(NetworkIdentity car, List<NetworkIdentity> figures) =>
        !car.GetComponent<TankAuthority>()!.isControlled ? "doesn't sit in his car"
        : figures.Count > 0 ? "sits in his car and stands beside it"
        : car.IsOwned && !car.IsLocalPlayer ? "can't drive"
        : null;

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
        var place = figure.Transform.Position;
        if (cars.Any(one => AsideOf(one, place) <= 0f))
            return $"stands in a car at {place}";
        if (AsideOf(car, place) > Beside)
            return $"stands {AsideOf(car, place):0.0} m from his car";
        return MathF.Abs(place.Y - car.Transform.Position.Y) > Step
            ? $"stands {place.Y - car.Transform.Position.Y:0.0} m higher than his car"
            : null;
    }

    /// <summary>Metres from the body, seen from above.</summary>
    static float AsideOf(NetworkIdentity car, Vector3 place)
    {
        var bounds = car.GetComponent<CarModel>()!.BodyBounds;
        var from = Vector3.Abs(car.Transform.InverseTransformPoint(place) - bounds.Centre) - bounds.Extents;
        return MathF.Max(from.X, from.Z);
    }
}
