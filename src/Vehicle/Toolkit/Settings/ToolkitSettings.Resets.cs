namespace Rigwork.Base;

public partial class ToolkitSettings
{
    // These methods restore the defaults. The old list is emptied first, which frees the names in it.

    public void ResetAILayers()
    {
        if (IsPlaying)
            return;
        aiLayers = [];
        aiLayers = [new("Default")];
        aiChasePlayerLayers = [0];
        aiChaseLayerPairs = [];
    }

    public void ResetCameras()
    {
        cameras = [];
        cameras = [new("Default")];
    }

    public void ResetEngines()
    {
        engines = [];
        engines =
        [
            new("Default Engine"),
            new("Electric Engine")
            {
                MinimumRPM = 0f,
                OverRevRPM = 9500f,
                MaximumRPM = 10000f,
                Power = 500f,
                Torque = 500f,
                Type = VehicleEngine.EngineType.Electric,
            },
        ];
        foreach (var charger in Chargers)
            charger.ResetCompatibleEngines();
    }

    public void ResetChargers()
    {
        Chargers = [];
        Chargers =
        [
            new("Default Turbocharger") { Type = VehicleCharger.ChargerType.Turbocharger },
            new("Default Supercharger") { Type = VehicleCharger.ChargerType.Supercharger },
        ];
    }

    public void ResetTireCompounds()
    {
        tireCompounds = [];
        tireCompounds = [new("Default")];
    }

    public void ResetGrounds()
    {
        grounds = [];
        grounds = [new("Default")];
    }
}
