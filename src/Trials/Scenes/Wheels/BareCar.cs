using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A rigid body on four wheel colliders, to test the colliders by themselves. It weighs 1,500 kg, with its center of mass 0.45 m up, a
/// wheelbase of 2.6 m and a track of 1.56 m.
/// </summary>
public sealed class BareCar : Component
{
    const float HalfTrack = 0.78f;
    const float HalfWheelbase = 1.3f;
    const float WheelRadius = 0.34f;
    const float Travel = 0.3f;

    /// <summary>Height of the suspension mounts. With the springs at half their travel, the object's origin is at ground level.</summary>
    const float SpringTop = WheelRadius + Travel / 2f;

    [Authored]
    public RigidBody Body = null!;

    /// <summary>In the order front left, front right, rear left, rear right.</summary>
    [Authored]
    public WheelCollider[] Wheels = [];

    public float ForwardSpeed => Vector3.Dot(Body.Velocity, Body.Transform.Forward);

    /// <summary>
    /// Sets the torque on each rear wheel and the brake torque on each wheel, in N·m, and the steering angle of the front wheels, in
    /// degrees.
    /// </summary>
    public void Drive(float motor, float brake, float steer)
    {
        Wheels[0].SteerAngle = Wheels[1].SteerAngle = steer;
        Wheels[2].MotorTorque = Wheels[3].MotorTorque = motor;
        foreach (var wheel in Wheels)
            wheel.BrakeTorque = brake;
    }

    /// <summary>Sets the car rolling straight ahead at this speed, in m/s.</summary>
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
            b.CenterOfMass = new(0f, 0.45f, 0f);
        });
        root.AddComponent<BoxCollider>(c =>
        {
            c.Center = new(0f, 0.6f, 0f);
            c.Size = new(1.8f, 0.6f, 4.2f);
        });
        root.AddComponent<BoxCollider>(c =>
        {
            c.Center = new(0f, 1.1f, -0.3f);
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
