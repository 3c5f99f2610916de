namespace Rigwork.Core;

public partial class VehicleTrailer
{
    /// <summary>Where the trailer is coupled, and to which vehicle.</summary>
    public sealed class JointModule
    {
        /// <summary>The hitch in use.</summary>
        [Runtime]
        public VehicleTrailerLink? ConnectedLink;

        /// <summary>Range, in degrees, in which the trailer may pitch relative to the towing vehicle.</summary>
        public Utility.Interval angularMotionXLimit = new(-30f, 30f);

        [Runtime]
        Vehicle? connectedVehicle;
        Vector3 position;
        Vector3 jointRotationAxis = Vector3.UnitY;
        float breakForce = float.PositiveInfinity;
        float breakTorque = float.PositiveInfinity;

        public Vehicle? ConnectedVehicle
        {
            get
            {
                if (!ConnectedLink)
                    return connectedVehicle = null;
                if (!connectedVehicle || connectedVehicle != ConnectedLink.VehicleInstance)
                    connectedVehicle = ConnectedLink.VehicleInstance;
                return connectedVehicle ? connectedVehicle : null;
            }
        }

        /// <summary>
        /// Position of the joint in the chassis's local space. It is always on the center line, and never behind the chassis's origin.
        /// </summary>
        public Vector3 Position
        {
            get => position;
            set => position = new(0f, value.Y, MathF.Max(value.Z, 0f));
        }

        public Vector3 JointRotationAxis
        {
            get => jointRotationAxis;
            set => jointRotationAxis = value == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(value);
        }

        /// <summary>In newtons.</summary>
        public float BreakForce
        {
            get => breakForce;
            set => breakForce = MathF.Max(value, 0f);
        }

        /// <summary>In N·m.</summary>
        public float BreakTorque
        {
            get => breakTorque;
            set => breakTorque = MathF.Max(value, 0f);
        }
    }

    public new sealed class BehaviourModule
    {
        float curbWeight = 1500f;

        /// <summary>In kg.</summary>
        public float CurbWeight
        {
            get => curbWeight;
            set => curbWeight = Utility.AtLeast(value, 10f);
        }
    }

    public sealed class ComponentsModule(Vehicle? vehicle)
    {
        public bool IsValid => vehicle;
    }

    /// <summary>Multipliers for the distance and height of the chase camera while a car tows this trailer.</summary>
    public sealed class FollowerModifierModule
    {
        float distance = 1f;
        float height = 1f;

        public float Distance
        {
            get => distance;
            set => distance = Utility.Limit(value, 0f, 3f);
        }
        public float Height
        {
            get => height;
            set => height = Utility.Limit(value, 0f, 2f);
        }
    }

    public readonly struct FollowerModifierAccess(FollowerModifierModule? module)
    {
        public readonly float distance = module?.Distance ?? 0f;
        public readonly float height = module?.Height ?? 0f;

        public static implicit operator FollowerModifierAccess(FollowerModifierModule? module) => new(module);
    }
}
