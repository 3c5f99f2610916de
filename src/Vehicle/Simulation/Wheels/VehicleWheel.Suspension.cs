namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Applies the axle's suspension to the wheel collider if anything has changed.</summary>
    void SyncSuspension(Vehicle vehicle)
    {
        if (suspension is null)
            return;
        var travel = suspension.Travel;
        var spring = new WheelSpring(suspension.Stiffness, suspension.Damper, suspension.Target);
        var wantedOffset = Settings is { useSuspensionAdjustments: true, sideOffsetAffectHandling: true } ? suspension.SideOffset : 0f;
        if (
            wheelCollider!.Mass == mass
            && wheelCollider.SuspensionDistance == travel
            && wheelCollider.SuspensionSpring == spring
            && sideOffset == wantedOffset
        )
            return;

        sideOffset = wantedOffset;
        var up = Transform.InverseTransformDirection(vehicle.Transform.Up);
        wheelCollider.Transform.LocalPosition = up * ((1f - suspension.Target) * suspension.Length + Radius) - new Vector3(0f, Radius, 0f);
        if (sideOffset != 0f)
            wheelCollider.Transform.Position += Outward(vehicle, -ToeAngle * wheelPosition) * sideOffset;
        wheelCollider.Mass = mass;
        wheelCollider.SuspensionDistance = travel;
        wheelCollider.SuspensionSpring = spring;
    }

    /// <summary>Returns the direction away from the car's center line, rotated by an angle.</summary>
    Vector3 Outward(Vehicle vehicle, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(vehicle.Transform.Up, degrees * Radians);
        return Vector3.Transform(vehicle.Transform.Right, turn) * wheelPosition;
    }

    void UpdateGeometryAngles()
    {
        if (suspension is null)
            return;
        if (Transform.LocalRotation != Quaternion.Identity)
            Transform.LocalRotation = Quaternion.Identity;
        if (Settings.useSuspensionAdjustments)
        {
            CasterAngle = Transform.LocalPosition.Z >= 0f ? suspension.Caster : -suspension.Caster;
            ToeAngle = suspension.Toe * wheelPosition;
            var leaning = trailerInstance
                ? 0f
                : CasterAngle * wheelPosition * (CurrentSteerAngle + ToeAngle) / vehicleInstance!.Steering.MaximumSteerAngle;
            CamberAngle =
                Utility.Limit(-suspension.Camber - leaning, -Settings.maximumCamberAngle, Settings.maximumCamberAngle) * wheelPosition;
        }
        if (wheelCollider)
            wheelCollider.SteerAngle = CurrentSteerAngle - ToeAngle;
    }
}
