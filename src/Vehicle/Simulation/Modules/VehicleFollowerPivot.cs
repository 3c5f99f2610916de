namespace Rigwork.Base;

/// <summary>Position in the car for one of the cameras in the settings, such as the driver's eyes.</summary>
public sealed class VehicleFollowerPivot : ToolkitBehaviour
{
    [Runtime]
    Vehicle? vehicle;
    public string cameraName = "";
    public int cameraIndex;

    public Vehicle? VehicleInstance
    {
        get
        {
            if (!vehicle)
                vehicle = GetComponentInParent<Vehicle>();
            return vehicle;
        }
    }

    /// <summary>Index into the settings' cameras; −1 for none. If the list changes, the camera is found again by its name.</summary>
    public int CameraIndex
    {
        get
        {
            if (HasInternalErrors)
                return -1;
            var cameras = Settings.Cameras;
            if (cameraIndex < -1 || cameraIndex >= cameras.Length)
                Choose(Math.Min(cameraIndex, cameras.Length - 1));
            else if (cameraIndex >= 0 && cameras[cameraIndex].name != cameraName)
                Choose(cameraName == "" ? cameraIndex : Array.FindIndex(cameras, c => c.name == cameraName));
            return cameraIndex;
        }
        set
        {
            if (!HasInternalErrors)
                Choose(Math.Min(value, Settings.Cameras.Length - 1));
        }
    }

    public bool IsInsideVehicle =>
        CameraIndex is >= 0 and var index && Settings.Cameras[index].PivotPosition == VehicleCamera.PivotPositionType.Inside;

    void Choose(int index) => (cameraIndex, cameraName) = index >= 0 ? (index, Settings.Cameras[index].name) : (-1, "");
}
