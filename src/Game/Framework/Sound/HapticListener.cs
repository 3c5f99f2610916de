namespace ZarnStudios;

/// <summary>Measures the time between two haptic pulses.</summary>
public sealed class HapticListener : Component
{
    public bool hapticActive;

    /// <summary>In seconds.</summary>
    public float delayTimer = 1f;

    [Runtime]
    public float tmpTime;

    [Runtime]
    public float lastHapticTime;

    public void CurrentRpm(int rpm)
    {
        tmpTime += Time.Delta;
        if (tmpTime > delayTimer)
            tmpTime = 0f;
    }
}
