namespace ZarnEngine;

/// <summary>
/// Waits for asynchronous methods. They go on in a later frame, on the main thread. With an owner the wait ends
/// with the owner's life: the method then never goes on.
/// </summary>
public static class Delay
{
    /// <summary>Real time, also while the game's time stands still.</summary>
    public static Task Milliseconds(int milliseconds, EngineObject? owner = null) =>
        Game.Current.Context.Delay(milliseconds / 1000.0, owner);

    public static Task NextFrame(EngineObject? owner = null) => Game.Current.Context.Delay(0, owner);

    /// <summary>Looks once per frame. False when the limit ran out first.</summary>
    public static async Task<bool> Until(Func<bool> condition, float limitSeconds, EngineObject? owner = null)
    {
        var end = Game.Current.Time.UnscaledNow + limitSeconds;
        while (!condition())
        {
            if (Game.Current.Time.UnscaledNow >= end)
                return false;
            await NextFrame(owner);
        }
        return true;
    }

    /// <summary>Part of a hard reset: all that wait now never go on, but those bound to an object that lives on.</summary>
    public static void CancelAll() => Game.Current.Context.CancelWaits();
}
