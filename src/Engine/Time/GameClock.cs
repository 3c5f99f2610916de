namespace ZarnEngine;

/// <summary>The wall clock. Tests and scripts replace it with one that they control.</summary>
public class GameClock
{
#pragma warning disable RS0030 // The one place that reads the machine's clock.
    public virtual DateTime UtcNow => DateTime.UtcNow + Shift;
#pragma warning restore RS0030

    public virtual TimeZoneInfo TimeZone => TimeZoneInfo.Local;
    public DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, TimeZone);

    /// <summary>Added to the machine's time, for example by the backend console's command "clock +24h".</summary>
    public TimeSpan Shift { get; set; }
}
