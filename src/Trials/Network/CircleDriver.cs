using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Leads a car round a circle at 90 km/h, as if on rails; its driver brakes now and then.</summary>
[CallOrder(15)]
sealed class CircleDriver : Component
{
    public const float Speed = 25f; // m/s
    const float Steering = 0.4f, BrakesEvery = 4f, BrakesFor = 1f;

    [Runtime] double way;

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
        way += Speed * Time.Delta;
        var angle = (float)(way / NetworkScene.Radius % Math.Tau);
        Transform.SetPositionAndRotation(NetworkScene.Radius * new Vector3(-MathF.Cos(angle), 0f, MathF.Sin(angle)),
            Quaternion.CreateFromAxisAngle(Vector3.UnitY, angle));
        Vehicle.InputsAccess.SetBrakePedal(Car, Time.Now % BrakesEvery < BrakesFor ? 1f : 0f);
    }

    /// <summary>No road turns the wheels of a body that is led.</summary>
    protected override void OnPhysicsStep()
    {
        foreach (var wheel in GetComponentsInChildren<WheelCollider>()) wheel.Rpm = Speed / wheel.Radius * 60f / MathF.Tau;
    }
}
