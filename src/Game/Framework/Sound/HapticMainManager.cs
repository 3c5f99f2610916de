namespace ZarnStudios;

/// <summary>Holds the device's vibration engine; no desktop has one.</summary>
public sealed class HapticMainManager : Component
{
    [Runtime]
    public object? HapticEngine;
}
