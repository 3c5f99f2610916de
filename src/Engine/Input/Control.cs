namespace ZarnEngine;

/// <summary>A key, button or stick direction as this frame sees it.</summary>
public struct Control
{
    /// <summary>0..1; a key is 0 or 1.</summary>
    public float Value;
    public bool IsHeld,
        WentDown,
        WentUp;
}
