using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>
/// Maximum that a remote client can earn in an hour, before boosters. Honest players never reach it, and it's too low to make cheating
/// worthwhile.
/// </summary>
static class HourlyLimits
{
    const int Kilometers = 400;
    const int Minutes = 75;
    const int Others = 60;

    public static Dictionary<string, int> Amounts
    {
        get
        {
            // The cash is enough for twenty of the best-paid wins, each with its bonus, and doubled by watching an ad. Gems aren't listed,
            // because driving never earns any.
            var amounts = new Dictionary<string, int>
            {
                ["CR"] = 700_000,
                ["GD"] = 100,
                [BoosterEffect.Experience] = 10_000,
                [StatisticNames.RacesFinished] = Others,
            };
            foreach (var (_, task) in TaskTables.Ids)
            {
                if (task.StartsWith("drive", StringComparison.Ordinal))
                    amounts[task] = Kilometers;
                else
                    amounts[task] = task.StartsWith("play", StringComparison.Ordinal) ? Minutes : Others;
            }
            return amounts;
        }
    }
}
