namespace ZarnEngine;

/// <summary>A wall clock in UTC that moves only when <see cref="Advance"/> is called.</summary>
public sealed class SteppedClock(DateTime start) : GameClock
{
    DateTime now = DateTime.SpecifyKind(start, DateTimeKind.Utc);

    public override DateTime UtcNow => now + Shift;
    public override TimeZoneInfo TimeZone => TimeZoneInfo.Utc;

    public void Advance(TimeSpan time) => now += time;
}
