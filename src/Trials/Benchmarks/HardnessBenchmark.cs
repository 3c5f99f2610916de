using System.Text.Json.Nodes;
using static Rigwork.AI.VehicleAIPathFollower;

namespace ZarnTrials;

/// <summary>
/// Finds how fast and how bold the rivals of each race must be for the driver whom it is meant for to win just so: what the
/// table of races holds. Each of them drives it alone again and again, and changes a little when he came too early or too late.
/// </summary>
static class HardnessBenchmark
{
    const int Rounds = 7,
        RoughRounds = 3,
        PlayersRaces = 3;

    /// <summary>The most that a pace changes in one round; and how much it must grow for a share of the time.</summary>
    const float MostChange = 0.1f,
        PaceForTime = 1.3f;

    /// <summary>Seconds that a rival who drives alone comes behind the player: in the race others cost him a few more.</summary>
    const float Behind = -0.5f;

    /// <summary>Share of the speed that the drivers of a race take on average: they have half of all courage.</summary>
    const float MeanCourage = (1f + LeastCourage) / 2f;

    public static readonly Benchmark Definition = new(
        "hardness",
        "speed and courage that races' rivals need; or of those numbered, 0,3",
        game => Run(game, Enumerable.Range(0, AllRaces.List.Count))
    )
    {
        RunOn = (game, races) => Run(game, races.Split(',').Select(int.Parse)),
    };

    static JsonObject Run(Game game, IEnumerable<int> races)
    {
        var figures = new JsonObject();
        foreach (var race in races)
            figures[AllRaces.List[race].Id] = Fit(game, race);
        return figures;
    }

    static string Fit(Game game, int number)
    {
        var race = AllRaces.Rows[number].racePrefabArray!.raceClass;
        var rivals = race.otherVehicles;
        var paces = rivals.ConvertAll(r => race.rivalsSpeed * float.Lerp(LeastCourage, 1f, r.handling));
        // Whoever makes a mistake may well lose.
        var wanted = Behind + Enumerable.Range(0, PlayersRaces).Min(_ => CareerDrive.Run(game, number)[^1].Seconds);
        for (var round = 0; round < Rounds; round++)
        {
            var times = paces.Select((_, rival) => CareerDrive.Run(game, number, rival)[rival].Seconds).ToArray();
            // No race is like the last: the later, the less a single one counts.
            var share = round < RoughRounds ? 1f : 1f / (round - RoughRounds + 2);
            for (var i = 0; i < paces.Count; i++)
                paces[i] *= 1f + share * Math.Clamp(times[i] / wanted - 1f, -MostChange, MostChange) * PaceForTime;

            race.rivalsSpeed = paces.Average() / MeanCourage;
            for (var i = 0; i < rivals.Count; i++)
                rivals[i].handling = Math.Clamp((paces[i] / race.rivalsSpeed - LeastCourage) / (1f - LeastCourage), 0f, 1f);
        }
        return FormattableString.Invariant($"{race.rivalsSpeed:0.00}: ")
            + string.Join(", ", rivals.Select(r => FormattableString.Invariant($"{r.aiName} {r.handling:0.00}")));
    }
}
