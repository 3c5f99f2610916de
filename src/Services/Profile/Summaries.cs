using Nimbo;

namespace ZarnServices;

static class Summaries
{
    /// <summary>Only what the constraints ask for. Clans come with their own subsystem.</summary>
    public static ProfileEntity Of(PlayerCall call, Player player, NimboProfileConstraints? constraints)
    {
        constraints ??= new();
        var level = constraints.LoadLevel ? Levels.Of(call, player.Id) : null;
        return new()
        {
            ProfileID = player.Id,
            DisplayName = player.DisplayName,
            Avatar = constraints.LoadAvatar ? new() { AvatarID = player.AvatarId, AvatarURL = player.AvatarUrl } : null,
            Level = level is null ? null : new() { Expirience = level.CurrentExp, Level = level.CurrentLevel },
            Statistics = constraints.LoadStatistics ? StatisticsOf(call, player.Id) : null,
            ProfileData = constraints.LoadProfileData
                ? new() { Data = call.Data.Get(player.Id).ToDictionary(one => one.Key, one => one.Value.Value) } : null,
            OnlineStatus = constraints.LoadOnlineStatus ? Online(call, player) : null,
        };
    }

    static OnlineStatusData Online(PlayerCall call, Player player) => new()
    {
        IsOnline = player.OnlineUntil > call.Now,
        LastUpdate = player.LastSeen,
        ServerTime = call.Now,
        LastSeenOnlineTimeStamp = (long)(call.Now - player.LastSeen).TotalMilliseconds,
    };

    static StatisticsInfo StatisticsOf(PlayerCall call, string player) => new()
    {
        Statistics = call.Statistics.Of(player)
            .ToDictionary(one => one.Key,
            one => new StatisticEntryInfo { Value = one.Value, Position = call.Statistics.Position(one.Key, one.Value) }),
    };
}
