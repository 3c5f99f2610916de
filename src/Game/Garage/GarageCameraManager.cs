using ZarnEngine;

namespace ZarnStudios;

/// <summary>The cameras of the garage and of driving.</summary>
public partial class GarageCameraManager : Component
{
    public static GarageCameraManager? Instance;

    public Camera? carDriveCamera;

    /// <summary>Picture effects only from high quality on.</summary>
    public virtual void CheckCameras() { }
}
