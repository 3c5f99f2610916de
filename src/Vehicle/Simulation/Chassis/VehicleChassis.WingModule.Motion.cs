namespace Rigwork.Core;

public partial class VehicleChassis
{
    public sealed partial class WingModule
    {
        internal void Start(VehicleChassis owner)
        {
            UpdateParent(owner);
            if (!IsValid)
                return;
            startPosition = transform!.LocalPosition;
            startRotation = transform.LocalEulerAngles;
            hasStarted = true;
            Center = owner.Transform.InverseTransformPoint(Utility.GetObjectBounds(transform.SceneObject, true, true).Center);
        }

        internal void RestorePose()
        {
            if (hasStarted && IsValid)
            {
                transform!.LocalPosition = startPosition;
                transform.LocalEulerAngles = startRotation;
            }
            hasStarted = false;
            startPosition = startRotation = Vector3.Zero;
        }

        internal void Move(Vehicle vehicle, float seconds)
        {
            var current = GetCurrentBehaviour()!;
            var carSpeed = vehicle.stats.currentSpeed;
            var (targetPosition, targetAngles) = IsActive
                ? (current.LocalPosition(carSpeed), current.LocalRotation(carSpeed))
                : (startPosition, startRotation);
            var time = current.InterpolationTime(carSpeed);
            float share;
            if (current.interpolation == Interpolation.Logarithmic)
                share = time * seconds;
            else
                share = time > 0f ? seconds / time : 1f;
            share = Utility.Clamp01(share);

            transform!.LocalPosition = Vector3.Lerp(transform.LocalPosition, targetPosition, share);
            transform.LocalRotation = Quaternion.Slerp(transform.LocalRotation, Rotations.FromEuler(targetAngles), share);
        }

        /// <summary>Converts the poses if the wing has a new parent, since they are relative to it.</summary>
        public void UpdateParent(VehicleChassis owner)
        {
            if (!transform)
                return;
            chassis = owner;
            if (transform.Parent is not { } newParent || newParent == parent)
                return;
            foreach (var module in (ReadOnlySpan<BehaviourModule>)[speed, brake, steer, decel])
                UpdateBehaviourParent(module, newParent);
            parent = newParent;
        }

        public void UpdateBehaviourParent(BehaviourModule module, Transform newParent)
        {
            module.chassis = chassis;
            if (module.wingIndex < 0 && chassis is not null)
                module.wingIndex = Array.IndexOf(chassis.wings, this);
            if (!parent)
                return;
            if (module.localPosition != Vector3.Zero)
                module.localPosition = newParent.InverseTransformPoint(parent.TransformPoint(module.localPosition));
            if (module.localRotation != Vector3.Zero)
                module.localRotation = newParent.InverseTransformVector(parent.TransformVector(module.localRotation));
        }
    }
}
