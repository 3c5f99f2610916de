using System.Globalization;
using Rigwork.Base;
using Roadhum;

namespace ZarnTrials;

/// <summary>Plays the engine on the bench with the synthesizer, which needs no car, only engine speed and load.</summary>
sealed class SynthesizerBench : Component
{
    [Authored]
    public EngineBench Cars = null!;

    [Runtime]
    VehicleNoiseSynthesizer? noise;

    [Runtime]
    VehicleEngine? engine;

    [Runtime]
    bool isHeard;

    /// <summary>Switches between the synthesizer and the sound of the cars.</summary>
    public void Switch()
    {
        isHeard = !isHeard;
        ToolkitBehaviour.Settings.SFXVolume = isHeard ? 0f : 1f;
        engine = null;
    }

    protected override void OnDisabled() => ToolkitBehaviour.Settings.SFXVolume = 1f;

    protected override void OnFrame()
    {
        if (engine != Cars.Car.Engine)
            Build(Cars.Car.Engine!);
        if (noise)
        {
            noise.rpm = Cars.Car.Stats.engineRPM;
            noise.load = Cars.Car.Inputs.Fuel;
        }
    }

    /// <summary>
    /// Creates a synthesizer that plays a single loop, the middle one of the engine's recordings, at a pitch that depends on the engine
    /// speed.
    /// </summary>
    void Build(VehicleEngine next)
    {
        if (noise)
            Destroy(noise.SceneObject);
        noise = null;
        engine = next;
        if (!isHeard)
            return;
        var settings = ToolkitBehaviour.Settings;
        var loops = Game.Current.Assets.LoadLabel<AudioClip>(
            Path.Combine(settings.EngineSFXFolderPath, next.Name, next.isElectric ? "Engine" : "Exhaust", "Accel")
        );
        var loop = loops[loops.Count / 2];
        var speed = float.Parse(loop.Name.Split(settings.engineSFXNameSplitter)[1], CultureInfo.InvariantCulture);
        noise = new SceneObject("Synthesizer").AddComponent<VehicleNoiseSynthesizer>(n =>
        {
            n.acceleratingSounds = [new(loop, (int)speed)];
            n.maxVolumeAcc = 1f;
            n.loadEffectivenessOnPitch = 0f;
            n.idlePitch = next.minimumRPM / speed;
            n.pitchCurve = AnimationCurve.Linear(0f, next.minimumRPM / speed, 1f, next.MaximumRPM / speed);
            n.burbleSounds = next.isElectric ? [] : settings.exhaustClips.roadCars.pop;
        });
        noise.Activate(next.MaximumRPM, next.minimumRPM);
        noise.TurnOn();
    }
}
