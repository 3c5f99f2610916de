using System.Numerics;
using Rigwork.Core;
using Behaviour = Rigwork.Core.VehicleChassis.WingModule.BehaviourModule;

namespace ZarnWorld;

/// <summary>Makes a car's rear wing extend at speed and stand up steeply when the driver brakes.</summary>
static class MovingWings
{
    /// <summary>Speed, in km/h, above which the wing is extended.</summary>
    const float ExtendKmh = 100f;

    /// <summary>Speed, in km/h, above which the wing helps the brakes.</summary>
    const float AirBrakeKmh = 70f;

    /// <summary>Position of the brake pedal above which the wing helps the brakes.</summary>
    const float FirmBraking = 0.3f;

    /// <summary>Height above the resting position, in meters, and tilt, in degrees, at speed.</summary>
    static readonly (float Lift, float Turn) atSpeed = (0.16f, 8f);

    /// <summary>Height above the resting position, in meters, and tilt, in degrees, while braking.</summary>
    static readonly (float Lift, float Turn) onTheBrake = (0.22f, 48f);

    /// <summary>In newtons.</summary>
    const float DownforceAtSpeed = 350f;

    /// <summary>In newtons.</summary>
    const float DownforceOnTheBrake = 700f;

    /// <summary>
    /// Extra drag while braking, per second. At 250 km/h, it adds a tenth to the braking force. The wing's drag at speed is part of the
    /// car's own drag.
    /// </summary>
    const float DragOnTheBrake = 0.015f;

    /// <summary>Time constant of extending the wing, in seconds.</summary>
    const float ExtendSeconds = 0.45f;

    /// <summary>Time constant of raising the wing to brake, in seconds.</summary>
    const float AirBrakeSeconds = 0.12f;

    /// <summary>Sets up the wing. Most cars don't have one.</summary>
    public static void AddTo(Vehicle vehicle, CarModel model)
    {
        if (model.MovingWing is not { } stands || vehicle.Chassis is not { } chassis)
            return;
        var restPosition = stands.LocalPosition;
        var lift = Make(0, stands);
        (lift.speed.localPosition, lift.brake.localPosition) = (
            restPosition + Vector3.UnitY * atSpeed.Lift,
            restPosition + Vector3.UnitY * onTheBrake.Lift
        );
        lift.speed.downforce = DownforceAtSpeed;
        lift.brake.downforce = DownforceOnTheBrake;
        lift.brake.drag = DragOnTheBrake;
        var turn = Make(1, stands.GetChild(0));
        turn.speed.localRotation = new(atSpeed.Turn, 0f, 0f);
        turn.brake.localRotation = new(onTheBrake.Turn, 0f, 0f);
        chassis.wings = [lift, turn];

        VehicleChassis.WingModule Make(int index, Transform part)
        {
            var wing = new VehicleChassis.WingModule(chassis, index)
            {
                transform = part,
                behaviour = VehicleChassisWingBehaviour.Speed | VehicleChassisWingBehaviour.Brake,
            };
            SetTimes(wing.speed, ExtendKmh, ExtendSeconds);
            SetTimes(wing.brake, AirBrakeKmh, AirBrakeSeconds);
            wing.brake.activationThreshold = FirmBraking;
            return wing;
        }

        static void SetTimes(Behaviour behaviour, float from, float seconds)
        {
            behaviour.speedRange = new(from, float.PositiveInfinity);
            behaviour.interpolationTime = seconds;
            behaviour.downforce = behaviour.drag = 0f;
        }
    }
}
