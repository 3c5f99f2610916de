namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Sorts the authored wheels into groups and measures the car's layout.</summary>
    public void RefreshWheels()
    {
        if (HasInternalErrors)
            return;

        static VehicleWheel.WheelModule[] Select(VehicleWheel.WheelModule[] from, Predicate<VehicleWheel.WheelModule> wanted) =>
            Array.FindAll(from, w => w.Model && wanted(w));
        static bool IsCenter(VehicleWheel.WheelModule wheel) => !wheel.IsLeftWheel && !wheel.IsRightWheel;

        steerWheels = Select(wheels, w => w.IsSteerWheel);
        nonSteerWheels = Select(wheels, w => !w.IsSteerWheel);
        motorWheels = Select(wheels, w => w.IsMotorWheel);
        nonMotorWheels = Select(wheels, w => !w.IsMotorWheel);
        motorLeftWheels = Select(motorWheels, w => w.IsLeftWheel);
        motorCenterWheels = Select(motorWheels, IsCenter);
        motorRightWheels = Select(motorWheels, w => w.IsRightWheel);
        frontWheels = Select(wheels, w => w.IsFrontWheel);
        rearWheels = Select(wheels, w => !w.IsFrontWheel);
        leftWheels = Select(wheels, w => w.IsLeftWheel);
        centerWheels = Select(wheels, IsCenter);
        rightWheels = Select(wheels, w => w.IsRightWheel);
        frontLeftWheels = Select(frontWheels, w => w.IsLeftWheel);
        frontCenterWheels = Select(frontWheels, IsCenter);
        frontRightWheels = Select(frontWheels, w => w.IsRightWheel);
        rearLeftWheels = Select(rearWheels, w => w.IsLeftWheel);
        rearCenterWheels = Select(rearWheels, IsCenter);
        rearRightWheels = Select(rearWheels, w => w.IsRightWheel);
        wheelSpins = null;

        CountRoles();
        MeasureLayout();

        drivetrain = (CanRearMotor ? Train.RWD : Train.None) | (CanFrontMotor ? Train.FWD : Train.None);
        steertrain = (CanRearSteer ? Train.RWD : Train.None) | (CanFrontSteer ? Train.FWD : Train.None);
    }

    void CountRoles()
    {
        int Count(bool front, bool center, Predicate<VehicleWheel.WheelModule> role)
        {
            var count = 0;
            foreach (var wheel in wheels)
                if (wheel.Instance && wheel.IsFrontWheel == front && (!center || !wheel.IsLeftWheel && !wheel.IsRightWheel) && role(wheel))
                    count++;
            return count;
        }

        FrontSteerWheelsCount = Count(front: true, center: false, w => w.IsSteerWheel);
        FrontCenterSteerWheelsCount = Count(front: true, center: true, w => w.IsSteerWheel);
        RearSteerWheelsCount = Count(front: false, center: false, w => w.IsSteerWheel);
        RearCenterSteerWheelsCount = Count(front: false, center: true, w => w.IsSteerWheel);
        FrontMotorWheelsCount = Count(front: true, center: false, w => w.IsMotorWheel);
        FrontCenterMotorWheelsCount = Count(front: true, center: true, w => w.IsMotorWheel);
        RearMotorWheelsCount = Count(front: false, center: false, w => w.IsMotorWheel);
        RearCenterMotorWheelsCount = Count(front: false, center: true, w => w.IsMotorWheel);
    }

    void MeasureLayout()
    {
        // The sum includes wheels without a model, which aren't in the groups. The result is then not the exact mean, but the layout of the
        // authored cars depends on it.
        Vector3 Mean(VehicleWheel.WheelModule[] group, Predicate<VehicleWheel.WheelModule> belongs)
        {
            var sum = Vector3.Zero;
            foreach (var wheel in wheels)
                if (wheel.Instance && belongs(wheel))
                    sum += Transform.InverseTransformPoint(wheel.Instance.Transform.Position);
            return Utility.Divide(sum, group.Length);
        }

        static bool IsCenter(VehicleWheel.WheelModule wheel) => !wheel.IsLeftWheel && !wheel.IsRightWheel;

        WheelsLocalPosition = Mean(wheels, _ => true);
        FrontWheelsLocalPosition = Mean(frontWheels!, w => w.IsFrontWheel);
        RearWheelsLocalPosition = Mean(rearWheels!, w => !w.IsFrontWheel);
        LeftWheelsLocalPosition = Mean(leftWheels!, w => w.IsLeftWheel);
        CenterWheelsLocalPosition = Mean(centerWheels!, IsCenter);
        RightWheelsLocalPosition = Mean(rightWheels!, w => w.IsRightWheel);
        FrontLeftWheelsLocalPosition = Mean(frontLeftWheels!, w => w.IsFrontWheel && w.IsLeftWheel);
        FrontCenterWheelsLocalPosition = Mean(frontCenterWheels!, w => w.IsFrontWheel && IsCenter(w));
        FrontRightWheelsLocalPosition = Mean(frontRightWheels!, w => w.IsFrontWheel && w.IsRightWheel);
        RearLeftWheelsLocalPosition = Mean(rearLeftWheels!, w => !w.IsFrontWheel && w.IsLeftWheel);
        RearCenterWheelsLocalPosition = Mean(rearCenterWheels!, w => !w.IsFrontWheel && IsCenter(w));
        RearRightWheelsLocalPosition = Mean(rearRightWheels!, w => !w.IsFrontWheel && w.IsRightWheel);

        WheelBase = Vector3.Distance(FrontWheelsLocalPosition, RearWheelsLocalPosition);
        FrontTrack = Vector3.Distance(FrontLeftWheelsLocalPosition, FrontRightWheelsLocalPosition);
        RearTrack = Vector3.Distance(RearLeftWheelsLocalPosition, RearRightWheelsLocalPosition);
    }
}
