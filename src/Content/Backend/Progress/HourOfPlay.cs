using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>
/// What a player on another machine can earn in an hour, before boosters count: far more than anybody drives for, far less than it
/// takes to print money. Its test drives the dearest hour that there is.
/// </summary>
static class HourOfPlay
{
    const int Kilometres = 400,
        Minutes = 75,
        Others = 60;

    public static Dictionary<string, int> Most
    {
        get
        {
            // Twenty of the dearest wins, doubled, each with its bonus. Gems come from tasks, the pass and the wheel, never from a drive.
            var most = new Dictionary<string, int>
            {
                ["CR"] = 700_000,
                ["GD"] = 100,
                [BoosterEffect.Experience] = 10_000,
                [StatisticNames.RacesFinished] = Others,
            };
            foreach (var (_, task) in TaskTables.Ids)
                most[task] =
                    task.StartsWith("drive", StringComparison.Ordinal) ? Kilometres
                    : task.StartsWith("play", StringComparison.Ordinal) ? Minutes
                    : Others;
            return most;
        }
    }
}
