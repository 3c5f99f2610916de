using System.Numerics;

namespace ZarnTrials;

/// <summary>Arrows or WASD drive, the space bar brakes, R puts the car back.</summary>
public sealed class BareCarDriver : Component
{
    const float Motor = 900f,
        Brake = 1500f,
        MostSteer = 30f;

    /// <summary>m/s at which half the steering is left.</summary>
    const float CalmSpeed = 14f;

    /// <summary>Degrees a second.</summary>
    const float SteerSpeed = 90f;

    [Authored]
    public BareCar Car = null!;
    float steer;

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        var gas = Held(Key.UpArrow, Key.W) - Held(Key.DownArrow, Key.S);
        var wanted = (Held(Key.RightArrow, Key.D) - Held(Key.LeftArrow, Key.A)) * MostSteer / (1f + Car.Body.Velocity.Length() / CalmSpeed);
        steer += Math.Clamp(wanted - steer, -SteerSpeed * Time.Delta, SteerSpeed * Time.Delta);
        var isAgainst = gas * Car.ForwardSpeed < -1f; // the other pedal brakes first
        Car.Drive(isAgainst ? 0f : gas * Motor, isAgainst || input[Key.Space].IsHeld ? Brake : 0f, steer);
        if (!input[Key.R].WentDown)
            return;
        Car.Transform.SetPositionAndRotation(new(0f, 0.5f, 0f), Quaternion.Identity);
        Car.StartAt(0f);
    }

    static float Held(Key one, Key other) => Game.Current.Input[one].IsHeld || Game.Current.Input[other].IsHeld ? 1f : 0f;
}
