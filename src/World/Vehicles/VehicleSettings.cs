using Rigwork.AI;
using Rigwork.Base;

namespace ZarnWorld;

/// <summary>The settings of all cars, where they differ from what a new asset has.</summary>
static class VehicleSettings
{
    public static ToolkitSettings Build()
    {
        var settings = Make();
        CarSounds.SetUp(settings);
        return settings;
    }

    static ToolkitSettings Make() =>
        new()
        {
            Name = "RigworkSettings_Data",
            vehiclesLayer = Layers.Vehicles,
            vehicleWheelsLayer = Layers.VehicleWheels,
            // Only a new start fills the tank: a long drive would strand the player.
            useFuelSystem = false,
            // On-screen controls overrule a stick; a touch on one turns them on.
            useMobileInputs = false,
            useAIPathVisualizer = false,
            pathVisualizerMaterial = DrivingLine.Make(),
            pathVisualizerWidth = 0.8f,
            pathVisualizerGroundOffset = 0.05f,
            pathVisualizerHeatColorGradient = [(0f, new(0.1f, 0.8f, 0.22f)), (0.35f, new(1f, 0.78f, 0.1f)), (1f, new(1f, 0.16f, 0.1f))],
            // A quarter of an hour of slides and burnouts costs a tyre less than its life; a reset brings new ones.
            tireDamageIntensity = 0.3f,
            // Here the spokes begin to run backwards.
            WheelHideRPMThreshold = 230,
            // Full push from the press on, until the driver's bar is empty.
            useNOSDelay = false,
            useProgressiveNOS = false,
            // Straight as soon as the key is let go: a wheel that creeps back keeps turning the car for another second.
            steeringInterpolation = ToolkitSettings.SteeringInterpolation.Linear,
            steerIntensity = 2f,
            steerReleaseIntensity = 4f,

            AILayers = [new VehicleAILayer("Default")],
            aiChasePlayerLayers = [0],
            Cameras = VehicleCameras.Build(),
            Engines = Engines.Build(),
            Chargers = Chargers.Build(),
            TireCompounds = TireCompounds.Build(),
            Grounds = Grounds.Build(),
            exhaustFlame = DrivingEffects.ExhaustFlame(),
            exhaustSmoke = DrivingEffects.ExhaustSmoke(),
            exhaustFlameLight = DrivingEffects.ExhaustLight(),
            tireExplosion = DrivingEffects.TyreBurst(),
            NOSFlame = DrivingEffects.NitrousFlame(),
        };
}
