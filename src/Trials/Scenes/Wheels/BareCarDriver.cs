using System.Numerics;

namespace ZarnTrials;

/// <summary>Drives the car with the arrow keys or WASD. Space brakes, and R resets the car.</summary>
public sealed class BareCarDriver : Component
{
    const float Motor = 900f;
    const float Brake = 1500f;
    const float MaxSteer = 30f;

    /// <summary>Speed, in m/s, at which the maximum steering angle is halved.</summary>
    const float CalmSpeed = 14f;

    /// <summary>In degrees per second.</summary>
    const float SteerSpeed = 90f;

    [Authored]
    public BareCar Car = null!;
    float steer;

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        var gas = Held(Key.UpArrow, Key.W) - Held(Key.DownArrow, Key.S);
        var wanted = (Held(Key.RightArrow, Key.D) - Held(Key.LeftArrow, Key.A)) * MaxSteer / (1f + Car.Body.Velocity.Length() / CalmSpeed);
        steer += Math.Clamp(wanted - steer, -SteerSpeed * Time.Delta, SteerSpeed * Time.Delta);
        var isAgainst = gas * Car.ForwardSpeed < -1f; // brake before changing direction
        Car.Drive(isAgainst ? 0f : gas * Motor, isAgainst || input[Key.Space].IsHeld ? Brake : 0f, steer);
        if (!input[Key.R].WentDown)
            return;
        Car.Transform.SetPositionAndRotation(new(0f, 0.5f, 0f), Quaternion.Identity);
        Car.StartAt(0f);
    }

    static float Held(Key one, Key other) => Game.Current.Input[one].IsHeld || Game.Current.Input[other].IsHeld ? 1f : 0f;
}
