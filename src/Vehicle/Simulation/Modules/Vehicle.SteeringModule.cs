/*
 * Holds one car's steering choices and combines them with the toolkit-wide settings. Getters
 * decide at each read whether the car's value or the settings' value counts, and setters limit
 * what is stored. The two angle limits bound each other, so the order in which they are set
 * matters. Code that writes the public fields directly skips these limits.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>How the wheels steer, and how far. Angles are in degrees.</summary>
    public sealed class SteeringModule(Vehicle vehicle)
    {
        public enum SteerMethod
        {
            Simple,
            Responsive,
            Ackermann,
        }

        readonly Vehicle vehicle = vehicle;

        /// <summary>Whether the car uses its own method instead of the one in the settings.</summary>
        public bool overrideMethod;

        public bool clampSteerAngle = true;
        public bool invertRearSteer = true;
        SteerMethod method = SteerMethod.Ackermann;
        public float maximumSteerAngle = 35f;
        public float minimumSteerAngle = 10f;
        public float lowSteerAngleSpeed = 240f;
        bool useDynamicSteering;
        float dynamicSteeringIntensity = 0.1f;

        public bool IsValid => vehicle;

        public SteerMethod Method
        {
            // The error check comes before Settings is read, so with internal errors the car falls
            // back on its own method even without an override.
            get => overrideMethod || ToolkitBehaviour.HasInternalErrors ? method : ToolkitBehaviour.Settings.steerMethod;
            set
            {
                // Without the override the value is dropped, so overrideMethod must be set first.
                if (overrideMethod)
                    method = value;
            }
        }

        public float MaximumSteerAngle
        {
            get => maximumSteerAngle;
            set
            {
                if (ToolkitBehaviour.HasInternalErrors)
                    return;
                // Simple steering ignores the car's own minimum, so only the settings bound it.
                // With another method and a minimum of 10, a value of 5 is stored as 10.
                var minimum = Method == SteerMethod.Simple ? ToolkitBehaviour.Settings.minimumSteerAngle : minimumSteerAngle;
                maximumSteerAngle = Utility.Limit(value, minimum, ToolkitBehaviour.Settings.maximumSteerAngle);
            }
        }

        /// <summary>Maximum steering angle at <see cref="LowSteerAngleSpeed"/>.</summary>
        public float MinimumSteerAngle
        {
            get => minimumSteerAngle;
            set
            {
                if (!ToolkitBehaviour.HasInternalErrors)
                    minimumSteerAngle = Utility.Limit(value, ToolkitBehaviour.Settings.minimumSteerAngle, maximumSteerAngle);
            }
        }

        /// <summary>In km/h.</summary>
        public float LowSteerAngleSpeed
        {
            get => lowSteerAngleSpeed;
            set => lowSteerAngleSpeed = Utility.AtLeast(value, 1f);
        }

        public bool UseDynamicSteering
        {
            // Both the car and the settings must allow it. The setter keeps the car's wish even
            // while the settings forbid it.
            get => useDynamicSteering && !ToolkitBehaviour.HasInternalErrors && ToolkitBehaviour.Settings.useDynamicSteering;
            set => useDynamicSteering = value;
        }

        public float DynamicSteeringIntensity
        {
            get => dynamicSteeringIntensity;
            set => dynamicSteeringIntensity = Utility.Clamp01(value);
        }
    }
}
