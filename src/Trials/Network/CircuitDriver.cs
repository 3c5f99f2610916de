using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Moves a car around the circuit at a constant speed, as if on rails. Now and then it presses the brake pedal, which doesn't slow the car
/// down.
/// </summary>
[CallOrder(15)]
sealed class CircuitDriver : Component
{
    const float Steering = 0.4f;
    const float BrakesEvery = 4f;
    const float BrakesFor = 1f;

    [Runtime]
    readonly MachineTime clock = new();

    Vehicle Car => GetComponent<Vehicle>()!;

    protected override void OnStart()
    {
        GetComponent<RigidBody>()!.IsKinematic = true;
        Vehicle.InputsAccess.SetOverrideInputs(Car, true);
        Vehicle.InputsAccess.SetSteeringWheel(Car, Steering);
        Car.RunEngine();
    }

    protected override void OnFrame()
    {
        var (position, heading) = Circuit.At(clock.Now);
        Transform.SetPositionAndRotation(position, heading);
        Vehicle.InputsAccess.SetBrakePedal(Car, Time.Now % BrakesEvery < BrakesFor ? 1f : 0f);
    }

    /// <summary>Spins the wheels. The road does that only for cars that are moved by physics.</summary>
    protected override void OnPhysicsStep()
    {
        foreach (var wheel in GetComponentsInChildren<WheelCollider>())
            wheel.Rpm = Circuit.Speed / wheel.Radius * 60f / MathF.Tau;
    }
}
