using Nimbo;

namespace ZarnServices;

/// <summary>Levels of clans, from the experience of their members.</summary>
static class ClanLevels
{
    public static LevelInfo Of(PlayerCall call, Clan clan) =>
        Levels.At(call.Content.Clans.GetLevelTable().Table ?? [], clan.Id, NimboEntityType.CLAN, clan.Experience);

    /// <summary>Adds experience. The rewards of all levels reached go into the clan's chest.</summary>
    public static FunctionAddExpirienceResult Add(PlayerCall call, Clan clan, int experience)
    {
        if (experience < 0)
            throw new Refusal("Experience can't be taken away.", ErrorCode.INVALID_INPUT);
        var before = Of(call, clan);
        var total = (int)Math.Min(int.MaxValue, clan.Experience + (long)experience);
        call.Database.Execute($"UPDATE clans SET experience = {total} WHERE id = {clan.Id}");
        var after = Of(call, clan with { Experience = total });

        var reached = after.CurrentLevel > before.CurrentLevel;
        var reward = new RewardObject();
        for (var level = before.CurrentLevel; level < after.CurrentLevel; level++)
            reward = reward.MergeReward(call.Content.Clans.GetLevelTable().Table![level].Reward);
        return after.ToAddExpResult(reached, reached && !reward.IsEmpty() ? new ClanChest(call, clan.Id).Grant(reward) : null);
    }
}
