using static Rigwork.AI.VehicleAIPathFollower;

namespace ZarnTrials;

/// <summary>
/// Finds the speed and courage that each race's rivals need so that the player wins narrowly. These are the values in the table of races.
/// Each rival drives the race alone again and again, and its pace is corrected after each try.
/// </summary>
static class RivalPaces
{
    const int Rounds = 7;
    const int RoughRounds = 3;
    const int PlayersRaces = 3;

    /// <summary>Maximum time difference that one round corrects, as a share of the wanted time.</summary>
    const float MaxChange = 0.1f;

    /// <summary>If a rival takes 1% too long, its pace is raised by this many percent, or by less in later rounds.</summary>
    const float PaceForTime = 1.3f;

    /// <summary>
    /// Wanted gap to the player, in seconds, for a rival who drives alone. Negative, because the other cars cost a rival a few seconds in
    /// the race.
    /// </summary>
    const float TargetGapSeconds = -0.5f;

    /// <summary>Share of the planned speed that rivals of average courage drive at.</summary>
    const float MeanSpeedShare = (1f + MinCourage) / 2f;

    /// <param name="number">Number of the race.</param>
    public static string Fit(Game game, int number)
    {
        var race = AllRaces.Rows[number].racePrefabArray!.raceClass;
        var rivals = race.otherVehicles;
        var paces = rivals.ConvertAll(r => race.rivalsSpeed * float.Lerp(MinCourage, 1f, r.handling));
        // Take the best of several races: a player who makes a mistake may well lose.
        var wanted = TargetGapSeconds + Enumerable.Range(0, PlayersRaces).Min(_ => CareerDrive.Run(game, number)[^1].Seconds);
        for (var round = 0; round < Rounds; round++)
        {
            var times = paces.Select((_, rival) => CareerDrive.Run(game, number, rival)[rival].Seconds).ToArray();
            // Times vary from run to run, so later rounds correct the pace less and less.
            var share = round < RoughRounds ? 1f : 1f / (round - RoughRounds + 2);
            for (var i = 0; i < paces.Count; i++)
                paces[i] *= 1f + share * Math.Clamp(times[i] / wanted - 1f, -MaxChange, MaxChange) * PaceForTime;

            race.rivalsSpeed = paces.Average() / MeanSpeedShare;
            for (var i = 0; i < rivals.Count; i++)
                rivals[i].handling = Math.Clamp((paces[i] / race.rivalsSpeed - MinCourage) / (1f - MinCourage), 0f, 1f);
        }
        return FormattableString.Invariant($"{race.rivalsSpeed:0.00}: ")
            + string.Join(", ", rivals.Select(r => FormattableString.Invariant($"{r.aiName} {r.handling:0.00}")));
    }
}
