namespace ZarnServices;

/// <summary>Single numbers about all people together.</summary>
sealed class World(Database database)
{
    const string LastLook = "lastlook",
        Zone = "zone";

    public long Get(string name) => database.Number($"SELECT value FROM world WHERE name = {name}");

    public void Set(string name, long value) => database.Execute($"INSERT OR REPLACE INTO world (name, value) VALUES ({name}, {value})");

    public DateTime LastLookAt => Database.FromMilliseconds(Get(LastLook));

    public void LookAt(DateTime now) => Set(LastLook, Database.ToMilliseconds(now));

    /// <summary>People live where the real players do: when it is evening there, they come.</summary>
    public DateTime Local(DateTime utc) => utc.AddMilliseconds(Get(Zone));

    public DateTime Utc(DateTime local) => DateTime.SpecifyKind(local.AddMilliseconds(-Get(Zone)), DateTimeKind.Utc);

    public void MoveTo(TimeSpan offset)
    {
        if (Get(Zone) != (long)offset.TotalMilliseconds)
            Set(Zone, (long)offset.TotalMilliseconds);
    }
}
