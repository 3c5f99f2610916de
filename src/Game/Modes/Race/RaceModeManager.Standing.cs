using System.Globalization;

namespace ZarnStudios;

/// <remarks>Positions, times and results, for the HUD and the pages after a race.</remarks>
public sealed partial class RaceModeManager
{
    [Runtime]
    readonly List<(SpawnedCarClass Car, CarProperties.CarData State, RaceCarProgress Progress)> order = [];

    /// <summary>Minimum gap, in seconds, between the estimated times of rivals who haven't finished.</summary>
    const float MinGap = 0.2f;

    /// <summary>Results of the last race, by position.</summary>
    [Runtime]
    public IReadOnlyList<RaceResult> Results { get; private set; } = [];

    /// <summary>
    /// Records the results as the player crosses the line, because the cars' order is lost once they are lined up. Online, it's called
    /// again as more cars finish.
    /// </summary>
    public void TakeResults()
    {
        if (spawnedRaceCars.Count <= PlayerSlot)
            return;
        var player = spawnedRaceCars[PlayerSlot];
        GetCurrentPlace(player);
        if (IsOnline)
        {
            Results = [.. Online(player)];
            playerRaceIndex = Results.ToList().FindIndex(static result => result.IsPlayer);
            Events.UIGamePlay.ShowFinishedScore.Call();
            return;
        }
        List<RaceResult> results = [];
        var last = 0f;
        foreach (var (car, state, progress) in order)
        {
            last = state.finished ? progress.currentTime : MathF.Max(last + MinGap, EstimatedTime(progress));
            results.Add(new(car, last, ReferenceEquals(car, player)));
        }
        (Results, playerRaceIndex) = (results, results.FindIndex(static result => result.IsPlayer));

        // Assumes that a rival drives the rest of the race at the same average speed. A rival who got stuck takes at most twice as long.
        float EstimatedTime(RaceCarProgress rival)
        {
            var whole = player.spawnedRaceCars.Alive()?.GetComponent<RaceCarProgress>()?.totalProgress ?? 0f;
            return rival.currentTime * whole / MathF.Max(MathF.Max(rival.totalProgress, whole / 2f), 1f);
        }
    }

    /// <summary>
    /// Returns the results of an online race: first the cars that have finished, in the server's order and even if they have left since,
    /// then those still on the road.
    /// </summary>
    IEnumerable<RaceResult> Online(SpawnedCarClass player)
    {
        var arrivals = NetworkOnlineRaceManager.Instance.Alive()?.arrivals ?? [];
        foreach (var one in arrivals)
            if (spawnedRaceCars.Find(car => car.netId == one.netId) is { } car)
                yield return new(car, one.seconds, ReferenceEquals(car, player));
        foreach (var (car, _, _) in order)
            if (!Array.Exists(arrivals, one => one.netId == car.netId))
                yield return new(car, null, ReferenceEquals(car, player));
    }

    /// <summary>Returns the car's position, from 1. Returns 0 while the race has fewer than four cars.</summary>
    public int GetCurrentPlace(SpawnedCarClass targetCar)
    {
        if (spawnedRaceCars.Count < PlayerSlot + 1)
            return 0;
        order.Clear();
        foreach (var one in spawnedRaceCars)
        {
            if (
                one.spawnedRaceCars.Alive() is not { } car
                || car.GetComponent<RaceCarProgress>() is not { } progress
                || car.GetComponent<CarProperties>() is not { } properties
            )
                continue;
            var entry = (one, properties._carData, progress);
            var at = order.Count;
            while (at > 0 && IsAhead(entry, order[at - 1]))
                at--;
            order.Insert(at, entry);
        }
        var place = order.FindIndex(entry => ReferenceEquals(entry.Car, targetCar)) + 1;
        return IsOnline && place > 0 ? place + ArrivedAndGone(targetCar) : place;
    }

    /// <summary>Counts the cars that finished before this one and have left since. They keep their positions.</summary>
    int ArrivedAndGone(SpawnedCarClass targetCar)
    {
        var (gone, arrivals) = (0, NetworkOnlineRaceManager.Instance.Alive()?.arrivals ?? []);
        foreach (var one in arrivals)
        {
            if (one.netId == targetCar.netId)
                break;
            if (spawnedRaceCars.Find(car => car.netId == one.netId) is { spawnedRaceCars.IsDestroyed: true })
                gone++;
        }
        return gone;
    }

    /// <summary>
    /// Returns whether the first car is ahead of the second. A car that has finished keeps its position, even if others roll farther past
    /// the line.
    /// </summary>
    static bool IsAhead(
        (SpawnedCarClass Car, CarProperties.CarData State, RaceCarProgress Progress) one,
        (SpawnedCarClass Car, CarProperties.CarData State, RaceCarProgress Progress) other
    )
    {
        if (one.State.finished != other.State.finished)
            return one.State.finished;
        if (one.State.finished)
            return one.Progress.currentTime < other.Progress.currentTime;
        return one.Progress.totalProgress > other.Progress.totalProgress;
    }

    public string GetCurrentTime(Transform targetCar) => FormatTime(targetCar.GetComponent<RaceCarProgress>()?.currentTime ?? 0f);

    /// <summary>Formats a time as minutes, seconds and thousandths.</summary>
    public static string FormatTime(float time)
    {
        var (minutes, rest) = ((int)(time / 60f), time % 60f);
        var seconds = (int)rest;
        return string.Format(CultureInfo.InvariantCulture, "{0:00}.{1:00}.{2:000}", minutes, seconds, (int)((rest - seconds) * 1000f));
    }

    public string GetCheckPoint(Transform targetCar) =>
        $"{targetCar.GetComponent<CarProperties>()?._carData.raceCPIndex}/{racePrefab.Alive()?.raceClass.raceCheckTriggerArray.Length}";

    /// <summary>Returns the current lap, such as "2/3". After the finish, it stays at the last lap.</summary>
    public string GetLapPoint(Transform targetCar)
    {
        var laps = racePrefab.Alive()?.raceClass.lapCount ?? 0;
        return $"{Math.Min((targetCar.GetComponent<CarProperties>()?._carData.raceLAPPIndex ?? 0) + 1, laps)}/{laps}";
    }

    /// <summary>Returns whether the car is on the track's last segment, which leads back to the first point.</summary>
    public bool GetFinished(Transform targetCar) =>
        PathManager.Instance
        && targetCar.GetComponent<RaceCarProgress>() is { } progress
        && progress.nearestSegment >= PathManager.Instance.pathPoints.Count - 1;
}
