namespace Nimbo;

/// <summary>Selects the data to load with a player's summary.</summary>
public sealed class NimboProfileConstraints
{
    public bool LoadAvatar;
    public bool LoadClan;
    public bool LoadLevel;
    public bool LoadStatistics;
    public bool LoadOnlineStatus;
    public bool LoadProfileData;

    public static NimboProfileConstraints Full() =>
        new()
        {
            LoadAvatar = true,
            LoadClan = true,
            LoadLevel = true,
            LoadStatistics = true,
            LoadOnlineStatus = true,
            LoadProfileData = true,
        };

    public static NimboProfileConstraints Default() =>
        new()
        {
            LoadAvatar = true,
            LoadClan = true,
            LoadLevel = true,
            LoadOnlineStatus = true,
        };
}

/// <summary>Summary of any player. Data that wasn't requested is null.</summary>
public class ProfileEntity
{
    public string ProfileID = "";
    public string DisplayName = "";
    public AvatarInfo? Avatar;
    public string? ClanID;
    public EntityLevelInfo? Level;
    public StatisticsInfo? Statistics;
    public DataInfo? ProfileData;
    public OnlineStatusData? OnlineStatus;
    public ClanEntity? ClanEntity;

    /// <summary>Whether this is a simulated player. The game says so wherever it shows the player in detail.</summary>
    public bool IsPlayedByGame;

    public bool IsOnline() => OnlineStatus is { IsOnline: true };
}

public sealed class EntityLevelInfo
{
    public int? Expirience;
    public int? Level;
}

public sealed class OnlineStatusData
{
    public bool IsOnline;
    public DateTime LastUpdate;

    /// <summary>Time of the response by the backend's clock.</summary>
    public DateTime ServerTime;

    /// <summary>Milliseconds since the player was last online.</summary>
    public long LastSeenOnlineTimeStamp;

    public TimeSpan LastSeenOnline() => IsOnline ? TimeSpan.Zero : TimeSpan.FromMilliseconds(LastSeenOnlineTimeStamp);
}

public sealed class StatisticsInfo
{
    public Dictionary<string, StatisticEntryInfo> Statistics = [];
}

public sealed class StatisticEntryInfo
{
    public int Value;
    public int Position;
}

/// <summary>A player's identity.</summary>
public sealed class ProfileData
{
    public string ProfileID = "";
    public string DisplayName = "";
    public string AvatarUrl = "";
    public object? LevelData;
    public object? ClanData;
    public string EntityID = "";
}
