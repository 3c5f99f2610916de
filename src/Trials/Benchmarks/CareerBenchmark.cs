using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Whole careers against the service, without driving them: how money, cars and upgrades come to a middling player, who
/// wins every second race and does half of his daily tasks, and to a strong one. Prices are tuned by it. The service takes both for
/// strangers: it must refuse them nothing.
/// </summary>
static class CareerBenchmark
{
    /// <summary>A day has one hour of play; a race takes five minutes with everything before and after it.</summary>
    const int MostHours = 40,
        RacesPerHour = 12;

    public static readonly Benchmark Definition = new(
        "career",
        "car, money and upgrades for each hour of a career, for two players",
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
        for (var hour = 1; hour <= MostHours && !career.IsOver; hour++)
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
            ["mostWinsBetweenCars"] = career.MostWinsBetweenCars,
            ["cars"] = career.Cars,
            ["hours"] = hours,
        };
    }
}
