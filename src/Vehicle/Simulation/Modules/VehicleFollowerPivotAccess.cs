namespace Rigwork.Base;

/// <summary>A pivot as it stood when this was made; all zero for none.</summary>
public readonly struct VehicleFollowerPivotAccess
{
    public readonly Utility.TransformAccess transform;
    public readonly bool isInsideVehicle;
    public readonly int cameraIndex;

    public VehicleFollowerPivotAccess(VehicleFollowerPivot? pivot)
    {
        if (!pivot)
            return;
        (transform, isInsideVehicle, cameraIndex) = (pivot.Transform, pivot.IsInsideVehicle, pivot.CameraIndex);
    }

    public static implicit operator VehicleFollowerPivotAccess(VehicleFollowerPivot? pivot) => new(pivot);
}
