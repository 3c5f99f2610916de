using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A body on four wheels and nothing else: what the wheel collider does by itself. 1,500 kg, centre of mass 0.45 m up,
/// wheelbase 2.6 m, track 1.56 m.
/// </summary>
public sealed class BareCar : Component
{
    const float HalfTrack = 0.78f,
        HalfWheelbase = 1.3f,
        WheelRadius = 0.34f,
        Travel = 0.3f;

    /// <summary>The object's origin stands on the ground between the wheels when the springs rest at half their travel.</summary>
    const float SpringTop = WheelRadius + Travel / 2f;

    [Authored]
    public RigidBody Body = null!;

    /// <summary>Front left, front right, rear left, rear right.</summary>
    [Authored]
    public WheelCollider[] Wheels = [];

    public float ForwardSpeed => Vector3.Dot(Body.Velocity, Body.Transform.Forward);

    /// <summary>N·m on each rear wheel, N·m on each wheel, degrees at the front.</summary>
    public void Drive(float motor, float brake, float steer)
    {
        Wheels[0].SteerAngle = Wheels[1].SteerAngle = steer;
        Wheels[2].MotorTorque = Wheels[3].MotorTorque = motor;
        foreach (var wheel in Wheels)
            wheel.BrakeTorque = brake;
    }

    /// <summary>As if it had come along at this speed.</summary>
    public void StartAt(float speed)
    {
        Body.Velocity = Body.Transform.Forward * speed;
        Body.AngularVelocity = Vector3.Zero;
        foreach (var wheel in Wheels)
            wheel.Rpm = speed / WheelRadius * (60f / MathF.Tau);
    }

    public static BareCar Create(string name, Vector3 position, Quaternion rotation)
    {
        var root = new SceneObject(name);
        root.Transform.SetPositionAndRotation(position, rotation);
        var body = root.AddComponent<RigidBody>(b =>
        {
            b.Mass = 1500f;
            b.CentreOfMass = new(0f, 0.45f, 0f);
        });
        root.AddComponent<BoxCollider>(c =>
        {
            c.Centre = new(0f, 0.6f, 0f);
            c.Size = new(1.8f, 0.6f, 4.2f);
        });
        root.AddComponent<BoxCollider>(c =>
        {
            c.Centre = new(0f, 1.1f, -0.3f);
            c.Size = new(1.5f, 0.4f, 2f);
        });
        var wheels = new WheelCollider[4];
        for (var i = 0; i < wheels.Length; i++)
        {
            var corner = new SceneObject($"Wheel {i}", root.Transform);
            corner.Transform.LocalPosition = new(i % 2 == 0 ? -HalfTrack : HalfTrack, SpringTop, i < 2 ? HalfWheelbase : -HalfWheelbase);
            wheels[i] = corner.AddComponent<WheelCollider>(w =>
            {
                w.Radius = WheelRadius;
                w.SuspensionDistance = Travel;
            });
        }
        return root.AddComponent<BareCar>(c =>
        {
            c.Body = body;
            c.Wheels = wheels;
        });
    }
}
