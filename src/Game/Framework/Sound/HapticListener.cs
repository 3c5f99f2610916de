namespace ZarnStudios;

/// <summary>Measures the time between two pulses.</summary>
public sealed class HapticListener : Component
{
    public bool hapticActive;

    /// <summary>Seconds.</summary>
    public float delayTimer = 1f;

    [Runtime]
    public float tmpTime,
        lastHapticTime;

    public void CurrentRpm(int rpm)
    {
        tmpTime += Time.Delta;
        if (tmpTime > delayTimer)
            tmpTime = 0f;
    }
}
