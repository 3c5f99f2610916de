namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Checks how well a car is set up. Each property runs its check when it's read. Errors and warnings disable the car; with issues it
    /// drives, but something is missing.
    /// </summary>
    public readonly partial record struct ProblemsAccess
    {
        readonly Vehicle? vehicle;

        public ProblemsAccess(Vehicle vehicle)
        {
            this.vehicle = vehicle;
            if (!vehicle.rigidbody)
                vehicle.GetOrCreateRigidbody();
        }

        public bool IsSheetValid => vehicle;

        /// <summary>Cars can't be checked without valid settings.</summary>
        bool CanCheck => IsSheetValid && !ToolkitBehaviour.HasInternalErrors;

        Vehicle Car => vehicle!;
        bool IsTrailer => Car.IsTrailer;
        static ToolkitSettings Settings => ToolkitBehaviour.Settings;

        /// <summary>Disables all of the toolkit's components on the car if the settings are invalid.</summary>
        public bool DisableVehicleOnInternalErrors()
        {
            if (!IsSheetValid || !ToolkitBehaviour.HasInternalErrors)
                return false;
            DisableAllBehaviours();
            ToolkitDebug.Error(
                $"The {Car.Name}'s Rigwork behaviour has been disabled! We have had some internal errors that need to be fixed in order for the Rigwork behaviours to work properly. You can check the Vehicle inspector editor log for more information.",
                Car,
                true
            );
            return true;
        }

        public void DisableAllBehaviours()
        {
            foreach (var behaviour in Car.GetComponentsInChildren<ToolkitBehaviour>())
                behaviour.Enabled = false;
        }

        public bool DisableVehicleOnWarnings()
        {
            if (!IsSheetValid || !(HasComponentsWarnings || HasBehaviourWarnings || HasTiresWarnings || HasAIWarnings))
                return false;
            ToolkitDebug.Warning(
                $"The {Car.Name}'s Vehicle component has been disabled! It may have some errors that need to be fixed. You can check the Vehicle inspector editor log for more information.",
                Car,
                true
            );
            return true;
        }

        public bool DisableVehicleOnErrors()
        {
            if (!IsSheetValid || !(HasComponentsErrors || HasBehaviourErrors || HasSteeringErrors || HasAIErrors))
                return false;
            ToolkitDebug.Error(
                $"The {Car.Name}'s Vehicle component has been disabled! It may have some problems that need to be fixed. You can check the Vehicle inspector editor log for more information.",
                Car,
                true
            );
            return true;
        }

        public bool HasIssues =>
            HasBehaviourIssues
            || HasBrakingIssues
            || HasComponentsIssues
            || HasInteriorIssues
            || HasStabilityIssues
            || HasSteeringIssues
            || HasSuspensionsIssues
            || HasTrailerJointIssues
            || HasTrailerLinkIssues
            || HasTransmissionIssues
            || HasAIIssues;

        public bool HasAIErrors =>
            HasDriverThat(d => d.Errors.Length > 0) || CanCheck && Car.IsAI && Car.activeAIBehaviourIndex >= Car.AIBehaviours.Length;
        public bool HasAIWarnings => HasDriverThat(d => d.Warnings.Length > 0);
        public bool HasAIIssues => HasDriverThat(d => d.Issues.Length > 0);

        bool HasDriverThat(Predicate<VehicleAIBehaviour> complains) => CanCheck && Car.IsAI && Array.Exists(Car.AIBehaviours, complains);
    }
}
