namespace Rigwork.Base;

/// <summary>A place in the car where one of the settings' cameras sits, such as the driver's eyes.</summary>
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

    /// <summary>Place in the settings' list, found again by name when the list changes; −1 for none.</summary>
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
