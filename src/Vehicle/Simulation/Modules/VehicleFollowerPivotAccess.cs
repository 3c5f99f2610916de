namespace Rigwork.Base;

/// <summary>Snapshot of a pivot. All values are zero if there is none.</summary>
public readonly struct VehicleFollowerPivotAccess
{
    public readonly Utility.TransformAccess transform;
    public readonly bool isInsideVehicle;
    public readonly int cameraIndex;

    public VehicleFollowerPivotAccess(VehicleFollowerPivot? pivot)
    {
        if (!pivot)
            return;
        transform = pivot.Transform;
        isInsideVehicle = pivot.IsInsideVehicle;
        cameraIndex = pivot.CameraIndex;
    }

    public static implicit operator VehicleFollowerPivotAccess(VehicleFollowerPivot? pivot) => new(pivot);
}
