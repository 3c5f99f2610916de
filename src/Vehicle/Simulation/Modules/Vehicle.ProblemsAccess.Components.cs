namespace Rigwork.Core;

public partial class Vehicle
{
    public partial record struct ProblemsAccess
    {
        const float ZeroSquared = 1e-10f;

        public int MissingWheelTransformsCount => Count(w => !w.Model);
        public int MissingWheelRimsCount => Count(w => !w.Rim);
        public int MissingWheelRimEdgesCount =>
            CanCheck && Settings is { useDamage: true, useWheelHealth: true } ? Count(w => w.Rim && !w.RimEdgeRenderer) : 0;
        public int MissingWheelTiresCount => Count(w => !w.Tire);
        public int MissingWheelBrakeDiscsCount => HasBrakes ? Count(w => !w.BrakeDiscRenderer) : 0;
        public int MissingWheelBrakeCallipersCount => HasBrakes ? Count(w => !w.BrakeCalliper) : 0;
        public int MissingWheelBehavioursCount => Count(w => !w.Instance);

        public bool IsMissingChassis => CanCheck && !Car.chassis;
        public bool HasDisabledWheels => Count(w => w.Instance && !w.Instance.IsActiveAndEnabled) > 0;

        public bool HasComponentsErrors =>
            MissingWheelTransformsCount > 0 || MissingWheelBehavioursCount > 0 || IsMissingChassis || HasDisabledWheels;

        public bool HasComponentsWarnings =>
            CanCheck
            && (
                Car.wheels.Length == 0
                || !IsTrailer && !Car.HasFrontWheels
                || !Car.HasRearWheels
                || HasDisabledWheels
                || IsScaled(Car.Transform)
            );

        public bool HasComponentsIssues
        {
            get
            {
                if (!CanCheck)
                    return false;
                if (Car.chassis && !Car.chassis.GetComponentInChildren<Collider>())
                    return true;
                if (
                    MissingWheelRimsCount
                        + MissingWheelRimEdgesCount
                        + MissingWheelTiresCount
                        + MissingWheelBrakeCallipersCount
                        + MissingWheelBrakeDiscsCount
                    > 0
                )
                    return true;
                if (!Car.IsAllBalanced || !IsTrailer && (Car.Steertrain == Train.None || Car.Drivetrain == Train.None))
                    return true;
                return !IsTrailer && !Car.IsElectric && Car.Exhausts.Length > 0 && Car.chassis && !Car.chassis.ExhaustModel;
            }
        }

        public bool HasBrakingIssues
        {
            get
            {
                if (!CanCheck || !Car.SceneObject.ActiveInHierarchy || !HasBrakes)
                    return false;
                if (
                    Array.Exists(Car.wheels, w =>
                        !w.Instance
                        || !w.Instance.SceneObject.ActiveInHierarchy
                        || w.BrakeDiscRenderer && !w.BrakeDiscRenderer.SceneObject.ActiveInHierarchy
                    )
                )
                    return false;
                if (IsTrailer)
                    return IsTooBig(Car.trailerInstance!.Brakes, Car.wheels);
                return IsTooBig(Car.Behaviour.FrontBrakes, Car.FrontWheels) || IsTooBig(Car.Behaviour.RearBrakes, Car.RearWheels);
            }
        }

        public bool HasTiresWarnings => Count(w => w.Instance && w.Instance.TireCompound is not { IsValid: true }) > 0;

        public bool HasInteriorIssues
        {
            get
            {
                if (!CanCheck || IsTrailer || !Settings.useInterior || Car.chassis is not { } chassis)
                    return false;
                return IsOutside(Car.Interior.SteeringWheel) || IsOutside(Car.Interior.RPMNeedle) || IsOutside(Car.Interior.SpeedNeedle);

                bool IsOutside(InteriorModule.ComponentModule part) => part.transform && !part.transform.IsChildOf(chassis.Transform);
            }
        }

        public bool HasTrailerJointIssues => CanCheck && IsTrailer && Car.trailerInstance!.Joint.Position.LengthSquared() < ZeroSquared;
        public bool HasTrailerLinkIssues =>
            CanCheck && Car.chassis && Car.TrailerLink is { } link && link.LinkRadius > Car.ChassisBounds.Extents.X;

        bool HasBrakes => CanCheck && Car.trailerInstance is not { useBrakes: false };

        int Count(Predicate<VehicleWheel.WheelModule> isMatch)
        {
            if (!CanCheck)
                return 0;
            var count = 0;
            foreach (var wheel in Car.wheels)
                if (isMatch(wheel))
                    count++;
            return count;
        }

        /// <summary>Returns whether the brake disc is too big for the smallest rim. Rims are measured in inches.</summary>
        static bool IsTooBig(BrakeModule? brake, VehicleWheel.WheelModule[] wheels)
        {
            if (brake is null || wheels.Length == 0)
                return false;
            var inches = brake.diameter * 100f * Utility.UnitMultiplier(Utility.Units.Size, Utility.UnitType.Imperial);
            return inches >= wheels.Min(w => w.Instance!.Diameter);
        }

        static bool IsScaled(Transform transform) =>
            Vector3.DistanceSquared(Utility.Round(transform.LocalScale, 1), Vector3.One) >= ZeroSquared;
    }
}
