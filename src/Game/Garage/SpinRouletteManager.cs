using System.Collections;

namespace ZarnStudios;

/// <summary>
/// Knows when the next day begins, independent of the device's clock: it asks a server for the time once, and counts on from there.
/// </summary>
public sealed class SpinRouletteManager : Component
{
    static readonly TimeSpan Day = TimeSpan.FromDays(1);
    static readonly TimeSpan AnswerTimeout = TimeSpan.FromSeconds(5);

    public static SpinRouletteManager? Instance;

    /// <summary>Null until a server has answered.</summary>
    [Runtime]
    DateTime? serverTimeUtc;

    protected override void OnCreated() => Instance = this;

    protected override void OnStart() => StartRoutine(GetServerTime());

    /// <summary>Returns the seconds until the next day begins in UTC, or 0 while the time is unknown.</summary>
    public double CheckDifferentTime() =>
        serverTimeUtc is { } now ? (Day - TimeSpan.FromSeconds((int)now.TimeOfDay.TotalSeconds)).TotalSeconds : 0.0;

    IEnumerator GetServerTime()
    {
        var probe = Game.Current.Outside.Connectivity;
        if (probe.Addresses.Count == 0)
            yield break;
        var asked = probe.ReadTime(probe.Addresses[0], AnswerTimeout);
        yield return Wait.Until(() => asked.IsCompleted);
        serverTimeUtc = asked.IsCompletedSuccessfully ? asked.GetAwaiter().GetResult() : null;
        if (serverTimeUtc is null)
            Log.Warning("No time server can be reached.");
    }

    protected override void OnFrame()
    {
        if (serverTimeUtc is { } now)
            serverTimeUtc = now.AddSeconds(Time.UnscaledDelta);
    }
}
