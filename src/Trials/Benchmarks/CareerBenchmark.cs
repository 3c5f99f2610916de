using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Simulates whole careers against the service, without driving, and records how a player earns money, cars, and upgrades. Prices are tuned
/// with these figures.
/// </summary>
/// <remarks>
/// The average player wins half of the races and does daily tasks every other day; the strong one does better. The service treats both as
/// untrusted clients, but must not suspect them of cheating.
/// </remarks>
static class CareerBenchmark
{
    /// <summary>Maximum length of a career, in hours of play. The player plays one hour per day.</summary>
    const int MaxHours = 40;

    /// <summary>A race takes five minutes, with everything before and after it.</summary>
    const int RacesPerHour = 12;

    public static readonly Benchmark Definition = new(
        "career",
        "car, money, and upgrades after each hour of a career, for two players",
        static game =>
        {
            using var asStranger = new OutsideCalls();
            return new()
            {
                ["middling"] = Play(game, new("middling", WinsOutOfTen: 5, DoesTasksEvery: 2)),
                ["strong"] = Play(game, new("strong", WinsOutOfTen: 9, DoesTasksEvery: 1)),
            };
        }
    );

    static JsonObject Play(Game game, CareerPlayer player)
    {
        var career = new Career(game, player);
        career.Begin();
        var hours = new JsonArray();
        for (var hour = 1; hour <= MaxHours && !career.IsOver; hour++)
        {
            career.BeginDay(hour);
            for (var race = 0; race < RacesPerHour; race++)
                career.Race();
            career.EndDay();
            hours.Add(career.Describe(hour));
        }
        return new()
        {
            ["racesToFirstUpgrade"] = career.RacesToFirstUpgrade,
            ["mostWinsBetweenCars"] = career.MaxWinsBetweenCars,
            ["cars"] = career.Cars,
            ["hours"] = hours,
        };
    }
}
