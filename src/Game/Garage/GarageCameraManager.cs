namespace ZarnStudios;

/// <summary>The cameras of the garage and of driving.</summary>
public partial class GarageCameraManager : Component
{
    public static GarageCameraManager? Instance;

    public Camera? carDriveCamera;

    protected override void OnCreated() => Instance = this;

    /// <summary>Picture effects only from high quality on.</summary>
    public virtual void CheckCameras() { }
}
