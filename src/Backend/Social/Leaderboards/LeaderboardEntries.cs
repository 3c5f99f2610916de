/*
 * Defines leaderboard rows that add a position and a value to a player's or clan's data, and
 * builds them from plain entities.
 */
namespace Nimbo;

/// <summary>A player's row in a leaderboard.</summary>
public class ProfileLeaderboardEntry : ProfileEntity
{
    public int StatisticPosition;
    public int StatisticValue;

    public static ProfileLeaderboardEntry FromProfileEntity(ProfileEntity? profile, int position, int value)
    {
        // A base object can't be cast to the derived row, so its data is copied through JSON. A
        // null profile gives an otherwise empty row.
        var entry = profile is null ? new() : JsonPlugin.FromJson<ProfileLeaderboardEntry>(JsonPlugin.ToJson(profile));
        entry.StatisticPosition = position;
        entry.StatisticValue = value;
        return entry;
    }
}

/// <summary>A clan's row in a leaderboard.</summary>
public sealed class ClanLeaderboardEntry : ClanEntity
{
    public int StatisticPosition;
    public int StatisticValue;

    public static ClanLeaderboardEntry FromClanEntity(ClanEntity? clan, int position, int value)
    {
        // Same JSON copy as for players.
        var entry = clan is null ? new() : JsonPlugin.FromJson<ClanLeaderboardEntry>(JsonPlugin.ToJson(clan));
        entry.StatisticPosition = position;
        entry.StatisticValue = value;
        return entry;
    }
}
