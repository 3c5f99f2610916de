/*
 * Runs the engines from the settings in turn, each in a newly built car. Take replaces the car and
 * restarts the clock; OnFrame advances the clock, calls Take when an engine's time is up, and
 * derives the throttle from the time. Since Car is another object after each Take, other code
 * should read the property again each time instead of keeping the vehicle.
 */
using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Holds a car in neutral and operates its throttle.</summary>
public sealed class EngineBench : Component
{
    /// <summary>Seconds of idling at the start.</summary>
    const float IdleSeconds = 1.5f;

    /// <summary>Seconds of revving up.</summary>
    const float RevSeconds = 6f;

    /// <summary>Total time for each engine, in seconds.</summary>
    const float TotalSeconds = 10f;

    int engine;
    float time;

    public Vehicle Car { get; private set; } = null!;

    protected override void OnCreated()
    {
        Take(0);
        Game.Current.NamedValues.Offer("engine", this, () => engine);
        // Reads Car at each query, so the value follows the bench to the next car.
        Game.Current.NamedValues.Offer("rpm", this, () => Car.Stats.engineRPM);
    }

    public void Take(int index)
    {
        // There is no car yet on the first call, from OnCreated. Later, the old one is removed at
        // once, before the next is built in the same place.
        if (Car)
            DestroyNow(Car.SceneObject);
        engine = index;
        time = 0f;
        var preset = ToolkitBehaviour.Settings.Engines[index];
        Car = CarFactory.Build(
            CarDesigns.Default with
            {
                Engine = preset.Name,
                Class = preset.isElectric ? Vehicle.CarClass.Electric : Vehicle.CarClass.Road,
            },
            new Vector3(0f, 0.2f, 0f)
        );
        Vehicle.InputsAccess.SetOverrideInputs(Car, true);
        Car.RunEngine();
    }

    protected override void OnFrame()
    {
        time += Time.Delta;
        // The remainder leads from the last engine back to the first.
        if (time >= TotalSeconds)
            Take((engine + 1) % ToolkitBehaviour.Settings.Engines.Length);
        var isRevving = time is >= IdleSeconds and < IdleSeconds + RevSeconds;
        // The pedal goes down evenly over 0.9 * 6 = 5.4 s and stays down for the last 0.6 s of
        // revving. At 4.2 s it is at 2.7 / 5.4 = 0.5; from 7.5 s on it is released.
        Vehicle.InputsAccess.SetFuelPedal(Car, isRevving ? MathF.Min((time - IdleSeconds) / (RevSeconds * 0.9f), 1f) : 0f);
        Vehicle.InputsAccess.SetHandbrake(Car, 1f);
    }
}
