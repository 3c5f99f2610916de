namespace ZarnCharacter;

/// <summary>
/// An action that takes time, such as a reload. Markers in its animation say when things happen. Without such an animation, the action
/// ends after a fixed time, so it can't get stuck.
/// </summary>
[Runtime]
sealed class TimedAction(float defaultSeconds)
{
    /// <summary>Minimum time, in seconds, that an action waits for its animation to start.</summary>
    const float MinSeconds = 0.25f;

    /// <summary>Seconds after which an action ends even if its animation hasn't reported the end.</summary>
    const float MaxSeconds = 8f;

    float seconds;

    public bool IsUnderWay { get; private set; }

    /// <summary>True once the animation has started.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Progress of an action without an animation, 0 to 1.</summary>
    public float Progress => Math.Clamp(seconds / defaultSeconds, 0f, 1f);

    public void Begin() => (IsUnderWay, IsShown, seconds) = (true, false, 0f);

    public void End() => IsUnderWay = IsShown = false;

    public void Show() => IsShown = IsUnderWay;

    /// <summary>Call this once per frame. Returns true if the action has to end now because no animation has ended it.</summary>
    public bool Advance()
    {
        if (!IsUnderWay)
            return false;
        seconds += Time.Delta;
        return seconds >= (IsShown ? MaxSeconds : MathF.Max(defaultSeconds, MinSeconds));
    }
}
