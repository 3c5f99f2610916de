namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Joins a driver's hands, feet and eyes to the car.</summary>
    public sealed class DriverIKModule(Vehicle vehicle)
    {
        const string Seat = "Driver";

        readonly Vehicle vehicle = vehicle;
        VehicleDriver? driver;
        VehicleFollowerPivot? fpsFollowerPivot;

        /// <summary>The character's animation value that takes the angle of the steering wheel.</summary>
        public string steeringWheelAngleParameter = "Angle";

        public bool IsValid => vehicle;

        public VehicleIKPivot? LeftHandSteeringWheelPivot { get; set; }
        public VehicleIKPivot? RightHandSteeringWheelPivot { get; set; }
        public VehicleIKPivot? LeftFootPivot { get; set; }
        public VehicleIKPivot? RightFootPivot { get; set; }
        public bool HasAllSteeringWheelPivots => LeftHandSteeringWheelPivot && RightHandSteeringWheelPivot;
        public bool HasAllFeetPivots => LeftFootPivot && RightFootPivot;

        /// <summary>Takes its seat in the car when set; a driver who has left the car is forgotten.</summary>
        public VehicleDriver? Driver
        {
            get
            {
                if (driver && !driver.Transform.IsChildOf(vehicle.Transform)) driver = null;
                return driver;
            }
            set
            {
                if (value) TakeSeat(value.Transform);
                else if (driver) driver.Transform.SetParent(null);
                driver = value;
            }
        }

        /// <summary>Where the camera looks out of the car; inside the chassis, or none.</summary>
        public VehicleFollowerPivot? FPSFollowerPivot
        {
            get => fpsFollowerPivot;
            set
            {
                if (!vehicle || !vehicle.Chassis) return;
                if (!value || value.Transform.IsChildOf(vehicle.Chassis.Transform)) fpsFollowerPivot = value;
            }
        }

        void TakeSeat(Transform person)
        {
            var seat = vehicle.Transform.Find(Seat);
            if (!seat || seat == person) seat = new SceneObject(Seat, vehicle.Transform).Transform;
            person.SetParent(seat, false);
            (person.LocalPosition, person.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
    }
}
