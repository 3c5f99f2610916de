using Nimbo;

namespace ZarnServices;

/// <summary>Levels from experience. Each row of the table is a level, reached with the row's experience.</summary>
static class Levels
{
    public static LevelInfo Of(PlayerCall call, string player) => At(call, player, call.Statistics.Get(player, Statistics.Experience));

    /// <summary>Returns the multiplier for experience from that time.</summary>
    public static double FactorOf(PlayerCall call, DateTime earned) =>
        (double)call.Content.Levels.GetExpMultiply()
        * EventRuns.ExperienceFactor(call, earned)
        * Boosters.FactorOf(call, BoosterEffect.Experience, earned);

    /// <summary>Adds experience, also to the clan and the active passes, and grants the rewards of all levels reached.</summary>
    /// <param name="earned">Time whose boosters and events count. Null for now.</param>
    public static FunctionAddExpirienceResult Add(PlayerCall call, int experience, DateTime? earned = null)
    {
        if (experience < 0)
            throw new Refusal("Experience can't be taken away.", ErrorCode.INVALID_INPUT);
        var before = Of(call, call.Player);
        var total = Math.Min(int.MaxValue, before.CurrentExp + (long)(experience * FactorOf(call, earned ?? call.Now)));
        call.Statistics.Set(call.Player, Statistics.Experience, (int)total);
        if (new Clans(call).MembershipOf(call.Player) is { } member)
            ClanLevels.Add(call, new Clans(call).Get(member.Clan), experience);
        foreach (var pass in PlayerPass.All(call).Where(pass => pass.Pass.IsActive))
            pass.AddExperience(experience);
        var after = At(call, call.Player, (int)total);

        var reached = after.CurrentLevel > before.CurrentLevel;
        var reward = new RewardObject();
        for (var level = before.CurrentLevel; level < after.CurrentLevel; level++)
            reward = reward.MergeReward(Table(call)[level].Reward);
        return after.ToAddExpResult(reached, reached && !reward.IsEmpty() ? Rewards.Grant(call, reward) : null);
    }

    static LevelInfo At(PlayerCall call, string player, int experience) => At(Table(call), player, NimboEntityType.PLAYER, experience);

    public static LevelInfo At(List<LevelDetail> table, string target, NimboEntityType type, int experience)
    {
        var level = table.FindLastIndex(row => row.Expirience <= experience) + 1;
        // After the highest level, there is no next one. Use the last row again.
        var next = level < table.Count ? table[level] : table.LastOrDefault();
        return new()
        {
            TargetID = target,
            Type = type,
            CurrentLevel = level,
            PrevLevelExp = level > 0 ? table[level - 1].Expirience : 0,
            NextLevelExp = next?.Expirience ?? 0,
            CurrentExp = experience,
            NextLevelReward = level < table.Count ? table[level].Reward : null,
        };
    }

    static List<LevelDetail> Table(PlayerCall call) => call.Content.Levels.Table ?? [];
}
