namespace ZarnEngine;

/// <summary>
/// Lets asynchronous methods wait. They continue in a later frame on the main thread, or never if the owner of the wait is destroyed.
/// </summary>
public static class Delay
{
    /// <summary>Waits in real time, even while game time stands still.</summary>
    public static Task Milliseconds(int milliseconds, EngineObject? owner = null) =>
        Game.Current.Context.Delay(milliseconds / 1000.0, owner);

    /// <summary>Waits in game time, which stands still while the player has paused.</summary>
    public static Task GameSeconds(float seconds, EngineObject? owner = null)
    {
        var end = Time.ExactGameNow + seconds;
        return Until(() => Time.ExactGameNow >= end, float.PositiveInfinity, owner);
    }

    public static Task NextFrame(EngineObject? owner = null) => Game.Current.Context.Delay(0, owner);

    /// <summary>
    /// Checks the condition once per frame. Returns false if the time limit is reached first. A single long frame doesn't use up the limit:
    /// after the computer was suspended, there is still time for what the game is waiting for.
    /// </summary>
    public static async Task<bool> Until(Func<bool> condition, float limitSeconds, EngineObject? owner = null)
    {
        var waited = 0.0;
        while (!condition())
        {
            if (waited >= limitSeconds)
                return false;
            await NextFrame(owner);
            waited += Game.Current.Time.UnscaledDelta;
        }
        return true;
    }

    /// <summary>
    /// Part of a hard reset: drops every wait that has no owner or whose owner is destroyed. The methods that were waiting never continue.
    /// </summary>
    public static void CancelAll() => Game.Current.Context.CancelWaits();
}
