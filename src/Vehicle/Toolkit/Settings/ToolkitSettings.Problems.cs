using Utilities.Inputs;

namespace Rigwork.Base;

public partial class ToolkitSettings
{
    public ProblemsSheet Problems => new(this);

    /// <summary>Checks whether the settings provide what a component needs.</summary>
    public readonly record struct ProblemsSheet(ToolkitSettings? settings)
    {
        public bool IsSheetValid => settings is { IsDestroyed: false };

        public bool HasGeneralProblems
        {
            get
            {
                if (!IsSheetValid)
                    return false;
                if (!InputsManager.DataAssetExists)
                {
                    ToolkitDebug.Error("The Inputs Manager data asset has been removed or doesn't exist.", true);
                    return true;
                }
                if (!CanStartEngine())
                    return true;
                var (body, wheels) = (settings!.vehiclesLayer, settings.vehicleWheelsLayer);
                return body == 0 || wheels == 0 || body == wheels;
            }
        }

        public bool HasPlayerInputsProblems => IsSheetValid && settings!.InputNames is var names && names.Distinct().Count() < names.Length;

        public bool HasVFXProblems
        {
            get
            {
                if (!IsSheetValid)
                    return false;
                var s = settings!;
                return s.useParticleSystems && s.exhaustFlame && !s.NOSFlame || s.useAIPathVisualizer && !s.pathVisualizerMaterial;
            }
        }

        public bool HasProblems => HasGeneralProblems || HasPlayerInputsProblems || HasVFXProblems;

        public bool SettingsHaveProblems(SettingsEditorFoldout foldout) =>
            foldout switch
            {
                SettingsEditorFoldout.General => HasGeneralProblems,
                SettingsEditorFoldout.PlayerInputs => HasPlayerInputsProblems,
                SettingsEditorFoldout.VFX => HasVFXProblems,
                _ => false,
            };

        /// <summary>If there are problems, disables all of the toolkit's components on the object and its children.</summary>
        public bool DisableToolkitBehaviourOnProblems(SettingsEditorFoldout foldout, ToolkitBehaviour behaviour)
        {
            if (!SettingsHaveProblems(foldout))
                return false;
            foreach (var one in behaviour.GetComponentsInChildren<ToolkitBehaviour>())
                one.Enabled = false;
            behaviour.Enabled = false;
            ToolkitDebug.Error(
                $"The {behaviour.Name}'s Rigwork behaviour has been disabled! We have had some errors that need to be fixed in order for the Rigwork behaviours to work properly. Please check the Settings Panel's {foldout} foldout for more information.",
                true
            );
            return true;
        }

        /// <summary>Returns whether a key or button starts the engine. Without one, no car could drive.</summary>
        bool CanStartEngine()
        {
            try
            {
                var start = InputsManager.GetInput(settings!.engineStartSwitchInput);
                return HasBinding(start.Main) || HasBinding(start.Alt);
            }
            catch (ArgumentException e)
            {
                ToolkitDebug.Error(e.Message, true);
                return false;
            }
        }

        static bool HasBinding(InputAxis? axis) =>
            axis is not null
            && (
                axis.Positive != Key.None
                || axis.Negative != Key.None
                || axis.GamepadPositive != GamepadBinding.None
                || axis.GamepadNegative != GamepadBinding.None
            );
    }
}
