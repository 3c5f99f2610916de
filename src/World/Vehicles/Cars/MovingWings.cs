using System.Numerics;
using Rigwork.Core;
using Behaviour = Rigwork.Core.VehicleChassis.WingModule.BehaviourModule;

namespace ZarnWorld;

/// <summary>Makes the wing in a car's tail come out at speed and stand steep while the driver brakes.</summary>
static class MovingWings
{
    /// <summary>km/h from which it is out, and from which it helps the brakes.</summary>
    const float OutFrom = 100f,
        BrakesFrom = 70f;

    /// <summary>How far the pedal is down when they rise.</summary>
    const float FirmBraking = 0.3f;

    /// <summary>Metres above the tail, and degrees that the rear edge stands up.</summary>
    static readonly (float Lift, float Turn) atSpeed = (0.16f, 8f),
        onTheBrake = (0.22f, 48f);

    /// <summary>N.</summary>
    const float DownforceAtSpeed = 350f,
        DownforceOnTheBrake = 700f;

    /// <summary>
    /// 1/s of the car's speed: a tenth more than the brakes do at 250 km/h. What it costs at speed is in the car's own drag.
    /// </summary>
    const float DragOnTheBrake = 0.015f;

    /// <summary>Seconds in which it has gone two thirds of its way.</summary>
    const float OutIn = 0.45f,
        BrakesIn = 0.12f;

    /// <summary>Most cars have none.</summary>
    public static void AddTo(Vehicle vehicle, CarModel model)
    {
        if (model.MovingWing is not { } stands || vehicle.Chassis is not { } chassis)
            return;
        var rest = stands.LocalPosition;
        var lift = Make(0, stands);
        (lift.speed.localPosition, lift.brake.localPosition) = (
            rest + Vector3.UnitY * atSpeed.Lift,
            rest + Vector3.UnitY * onTheBrake.Lift
        );
        (lift.speed.downforce, lift.brake.downforce) = (DownforceAtSpeed, DownforceOnTheBrake);
        lift.brake.drag = DragOnTheBrake;
        var turn = Make(1, stands.GetChild(0));
        (turn.speed.localRotation, turn.brake.localRotation) = (new(atSpeed.Turn, 0f, 0f), new(onTheBrake.Turn, 0f, 0f));
        chassis.wings = [lift, turn];

        VehicleChassis.WingModule Make(int index, Transform part)
        {
            var wing = new VehicleChassis.WingModule(chassis, index)
            {
                transform = part,
                behaviour = VehicleChassisWingBehaviour.Speed | VehicleChassisWingBehaviour.Brake,
            };
            SetTimes(wing.speed, OutFrom, OutIn);
            SetTimes(wing.brake, BrakesFrom, BrakesIn);
            wing.brake.activationThreshold = FirmBraking;
            return wing;
        }

        static void SetTimes(Behaviour behaviour, float from, float seconds)
        {
            (behaviour.speedRange, behaviour.interpolationTime) = (new(from, float.PositiveInfinity), seconds);
            behaviour.downforce = behaviour.drag = 0f;
        }
    }
}
