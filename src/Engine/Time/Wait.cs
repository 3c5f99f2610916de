namespace ZarnEngine;

/// <summary>
/// Values that a routine can yield to wait. <c>null</c> waits for the next frame. A routine can also yield another routine, a task, a scene
/// load or an asset request to wait for its end.
/// </summary>
public static class Wait
{
    /// <summary>Waits in game time.</summary>
    public static object Seconds(float seconds) => new TimedWait(Game.Current.Time.Now + seconds);

    public static object RealSeconds(float seconds) => new RealTimedWait(Game.Current.Time.UnscaledNow + seconds);

    public static object Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Waits until after the next physics step.</summary>
    public static readonly object PhysicsStep = new();

    /// <summary>Waits until the frame has been drawn.</summary>
    public static readonly object EndOfFrame = new();

    sealed class TimedWait(double due) : IWaitable
    {
        public bool IsDone => Game.Current.Time.IsDue(due);
    }

    sealed class RealTimedWait(double due) : IWaitable
    {
        public bool IsDone => Game.Current.Time.IsUnscaledDue(due);
    }

    sealed class ConditionWait(Func<bool> condition) : IWaitable
    {
        public bool IsDone => condition();
    }
}
