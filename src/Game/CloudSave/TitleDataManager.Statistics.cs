using System.Globalization;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    /// <summary>
    /// One queue for each statistic. Changes to the same statistic must run one after another. Otherwise, additions could get lost.
    /// </summary>
    readonly Dictionary<string, TurnQueue> statistics = [];

    void HearStatistics()
    {
        HearTotal(Events.Common.SaveTotalDistance, "dist");
        HearBest(Events.Common.SaveHighScore, "hScore");
        HearTotal(Events.Common.SaveTotalCombo, "tcombo");
        HearTotal(Events.Common.SaveTotalCrash, "tcrash");
        HearBest(Events.Common.SaveHighSpeed, "hSpeed");
        HearTotal(Events.Common.SaveTotalEarnCash, "tearncash");
        HearTotal(Events.Common.SaveTotalEarnUC, "tearnuc");
    }

    void HearTotal(Event<int> reported, string key) =>
        Hear(reported, amount => Change(key, stored => (int)Math.Clamp((long)stored + amount, int.MinValue, int.MaxValue)));

    void HearBest(Event<int> reported, string key) => Hear(reported, value => Change(key, stored => Math.Max(stored, value)));

    /// <summary>If the stored value can't be read, nothing is written.</summary>
    async void Change(string key, Func<int, int> change)
    {
        if (!statistics.TryGetValue(key, out var turns))
            statistics[key] = turns = new();
        await turns.Run(async () =>
        {
            if (await Read("Statistics", key) is not { } data)
                return;
            var stored = 0;
            if (
                data.TryGetValue(key, out var text)
                && !int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out stored)
            )
            {
                Log.Error($"The statistic {key} isn't a number: {text}");
                return;
            }
            var changed = change(stored);
            if (changed != stored)
                await Write("Statistics", (key, changed.ToString(CultureInfo.InvariantCulture)));
        });
    }
}
