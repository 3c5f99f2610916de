using Rigwork.Base;
using Rigwork.Internal;
using Utilities;
using Utilities.Inputs;

namespace ZarnWorld;

/// <summary>Registers everything that cars are built from: inputs, settings, and presets. Call it before the first scene.</summary>
public static class VehicleContent
{
    public static void Register(Game game)
    {
        game.Assets.Register(InputsManager.DataAssetPath, () => DataSerializationUtility<InputsManagerData>.ToText(NamedInputs.Build()));
        game.Assets.Register(ToolkitSettings.AssetPath, VehicleSettings.Build);
        ToolkitPreBuild.OnLoad();
        if (ToolkitSettings.Instance is not { } settings)
            return;
        Chargers.FitEngines(settings);
        EngineSounds.Register(game.Assets, settings);
    }
}
