namespace ZarnStudios;

/// <summary>The shots before the start; the last one comes first.</summary>
public sealed class StartCameraManager : Component
{
    [Authored]
    public StartCameraAnim[] cameraAnimArray = [];
}
