namespace ZarnServices;

/// <summary>Single values that concern all simulated players.</summary>
sealed class World(Database database)
{
    const string LastLook = "lastlook";
    const string Zone = "zone";

    public long Get(string name) => database.Number($"SELECT value FROM world WHERE name = {name}");

    public void Set(string name, long value) => database.Execute($"INSERT OR REPLACE INTO world (name, value) VALUES ({name}, {value})");

    public DateTime LastLookAt => Database.FromMilliseconds(Get(LastLook));

    public void LookAt(DateTime now) => Set(LastLook, Database.ToMilliseconds(now));

    /// <summary>
    /// Converts to the local time of the real players. Simulated players live by it: they come online when it's evening there.
    /// </summary>
    public DateTime Local(DateTime utc) => utc.AddMilliseconds(Get(Zone));

    public DateTime Utc(DateTime local) => DateTime.SpecifyKind(local.AddMilliseconds(-Get(Zone)), DateTimeKind.Utc);

    public void MoveTo(TimeSpan offset)
    {
        if (Get(Zone) != (long)offset.TotalMilliseconds)
            Set(Zone, (long)offset.TotalMilliseconds);
    }
}
