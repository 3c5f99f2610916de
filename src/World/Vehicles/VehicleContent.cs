using Rigwork.Base;
using Rigwork.Internal;
using Utilities;
using Utilities.Inputs;

namespace ZarnWorld;

/// <summary>Everything that cars are built from: settings with their presets, inputs, layers. Before the first scene.</summary>
public static class VehicleContent
{
    public const int GroundLayer = 8, VehiclesLayer = 9, WheelsLayer = 10;
    /// <summary>Cones, crates and wrecks on the road: what computer drivers steer clear of.</summary>
    public const int ObstaclesLayer = 12;

    public static void Register(Game game)
    {
        Layers.SetName(GroundLayer, "Ground Surfaces");
        Layers.SetName(VehiclesLayer, "Vehicles");
        Layers.SetName(WheelsLayer, "Vehicle Wheels");
        Layers.SetName(ObstaclesLayer, "Road Obstacles");
        game.Assets.Register(InputsManager.DataAssetPath, () => DataSerializationUtility<InputsManagerData>.ToText(NamedInputs.Build()));
        game.Assets.Register(ToolkitSettings.AssetPath, VehicleSettings.Build);
        ToolkitPreBuild.OnLoad();
        if (ToolkitSettings.Instance is not { } settings) return;
        Chargers.FitEngines(settings);
        EngineSounds.Register(game.Assets, settings);
    }
}
