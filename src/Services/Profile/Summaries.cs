using Nimbo;

namespace ZarnServices;

static class Summaries
{
    /// <summary>Loads only what the constraints ask for.</summary>
    public static ProfileEntity Of(PlayerCall call, Player player, NimboProfileConstraints? constraints)
    {
        constraints ??= new();
        var level = constraints.LoadLevel ? Levels.Of(call, player.Id) : null;
        var clan = constraints.LoadClan ? new Clans(call).SummaryOf(player.Id, NimboClanConstraints.Default()) : null;
        return new()
        {
            ProfileID = player.Id,
            DisplayName = player.DisplayName,
            Avatar = constraints.LoadAvatar ? new() { AvatarID = player.AvatarId, AvatarURL = player.AvatarUrl } : null,
            ClanID = clan?.ClanID,
            ClanEntity = clan,
            IsPlayedByGame = SimulatedPlayers.Include(call, player.Id),
            Level = level is null ? null : new() { Expirience = level.CurrentExp, Level = level.CurrentLevel },
            Statistics = constraints.LoadStatistics ? StatisticsOf(call, player.Id) : null,
            ProfileData = constraints.LoadProfileData
                ? new() { Data = call.Data.Get(player.Id).ToDictionary(one => one.Key, one => one.Value.Value) }
                : null,
            OnlineStatus = constraints.LoadOnlineStatus ? Online(call, player) : null,
        };
    }

    static OnlineStatusData Online(PlayerCall call, Player player)
    {
        var (isOnline, lastSeen) = SimulatedPlayers.Hours(call, player.Id) ?? (player.OnlineUntil > call.Now, player.LastSeen);
        return new()
        {
            IsOnline = isOnline,
            LastUpdate = lastSeen,
            ServerTime = call.Now,
            LastSeenOnlineTimeStamp = (long)(call.Now - lastSeen).TotalMilliseconds,
        };
    }

    /// <summary>Returns the player as chats show them.</summary>
    public static ChatMember MemberOf(Player player) =>
        new()
        {
            ProfileID = player.Id,
            DisplayName = player.DisplayName,
            Avatar = new() { AvatarID = player.AvatarId, AvatarURL = player.AvatarUrl },
        };

    static StatisticsInfo StatisticsOf(PlayerCall call, string player)
    {
        var (info, week) = (new StatisticsInfo(), PlayerTime.Of(call).NumberOf(DatePeriod.Week));
        foreach (var (stored, value) in call.Statistics.Of(player))
            if (CountedStatistics.NameOf(stored, week) is { } name)
                info.Statistics[name] = new() { Value = value, Position = call.Statistics.Position(stored, value) };
        return info;
    }
}
