namespace ZarnServices;

/// <summary>State that all simulated players share, such as the time zones they live in. It's stored as named numbers.</summary>
sealed class World(Database database)
{
    const string LastLook = "lastlook";

    /// <summary>Prefix of a time zone's name, which ends with the offset in minutes. The value is the time of the latest sign-in.</summary>
    const string ZonePrefix = "zone ";

    static readonly TimeSpan ZoneLifetime = TimeSpan.FromDays(7);

    /// <summary>Every time zone is a multiple of this. Other offsets come from modified games.</summary>
    const double ZoneStepMinutes = 15.0;

    List<TimeSpan>? zones;

    public long Get(string name) => database.Number($"SELECT value FROM world WHERE name = {name}");

    public void Set(string name, long value) => database.Execute($"INSERT OR REPLACE INTO world (name, value) VALUES ({name}, {value})");

    public DateTime LastLookAt => Database.FromMilliseconds(Get(LastLook));

    public void LookAt(DateTime now) => Set(LastLook, Database.ToMilliseconds(now));

    // ---- Time zones ----

    /// <summary>
    /// Returns the simulated player's offset from UTC. Simulated players spread over the time zones of the real ones, so that everybody
    /// finds company in the evening. When a zone is added, most simulated players stay in their old one.
    /// </summary>
    public TimeSpan ZoneOf(SimulatedPlayer person)
    {
        zones ??= database.Query(
            $"SELECT substr(name, {ZonePrefix.Length + 1}) FROM world WHERE name LIKE {ZonePrefix + "%"} ORDER BY name",
            row => TimeSpan.FromMinutes(row.GetInt64(0))
        );
        return zones.Count > 1 ? zones.MaxBy(person.PreferenceFor) : zones.FirstOrDefault();
    }

    /// <summary>Records the time zone of a real player, and forgets time zones without a recent sign-in.</summary>
    public void Visit(TimeSpan zone, DateTime now)
    {
        var minutes = (int)(Math.Round(zone.TotalMinutes / ZoneStepMinutes) * ZoneStepMinutes);
        Set($"{ZonePrefix}{minutes}", Database.ToMilliseconds(now));
        database.Execute($"DELETE FROM world WHERE name LIKE {ZonePrefix + "%"} AND value < {now - ZoneLifetime}");
        zones = null;
    }
}
