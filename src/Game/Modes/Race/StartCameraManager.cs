namespace ZarnStudios;

/// <summary>The camera shots before the start, in reverse order.</summary>
public sealed class StartCameraManager : Component
{
    [Authored]
    public StartCameraAnim[] cameraAnimArray = [];
}
