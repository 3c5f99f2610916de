namespace ZarnEngine;

/// <summary>The running game's time, in seconds.</summary>
public static class Time
{
    /// <summary>Game time since the last frame; during a physics step, the length of that step.</summary>
    public static float Delta => Game.Current.Time.Delta;

    public static float UnscaledDelta => Game.Current.Time.UnscaledDelta;
    public static float PhysicsStep => GameTime.StepSeconds;

    /// <summary>Game time since the start; during a physics step, the time of that step.</summary>
    public static float Now => (float)Game.Current.Time.Now;

    public static float UnscaledNow => (float)Game.Current.Time.UnscaledNow;

    /// <summary>
    /// Sum of all <see cref="UnscaledDelta"/>. Use it to measure how quickly the player reacts: input from a single long frame arrives all at
    /// once, after that frame.
    /// </summary>
    public static float ClampedNow => (float)Game.Current.Time.ClampedNow;

    /// <summary>Like <see cref="UnscaledNow"/>, but precise even on a server that has run for days.</summary>
    public static double ExactNow => Game.Current.Time.UnscaledNow;

    /// <summary>Like <see cref="Now"/>, but precise even on a server that has run for days.</summary>
    public static double ExactGameNow => Game.Current.Time.Now;

    public static int Frame => Game.Current.Time.Frame;
    public static bool IsInPhysicsStep => Game.Current.Time.IsInStep;

    /// <summary>1 is real time, 0 stops the game.</summary>
    public static float Scale
    {
        get => Game.Current.Time.Scale;
        set =>
            Game.Current.Time.Scale =
                value >= 0f ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "Time can't run backwards.");
    }
}
