namespace ZarnStudios;

/// <summary>Holds the device's haptic engine. Desktops have none.</summary>
public sealed class HapticMainManager : Component
{
    [Runtime]
    public object? HapticEngine;
}
