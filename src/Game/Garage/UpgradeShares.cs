using Nimbo;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Effects of a car's upgrades, as factors of the stock car: 1 changes nothing.</summary>
/// <param name="Grip">Grip of the tires. The brakes improve with it.</param>
/// <param name="ShiftTime">Duration of a gear change.</param>
public readonly record struct UpgradeShares(float Power, float Torque, float Grip, float Nitro, float ShiftTime)
{
    static readonly UpgradeShares None = new(1f, 1f, 1f, 1f, 1f);

    /// <param name="levels">In the order of <see cref="UpgradePart.All"/>; null for a stock car.</param>
    /// <param name="find">Returns the effects of the catalog item with this id.</param>
    public static UpgradeShares Of(string carItemID, int[]? levels, Func<string, UpgradeData?> find)
    {
        var shares = None;
        for (var i = 0; i < levels?.Length; i++)
            if (find(UpgradePart.All[i].ItemOf(levels[i], carItemID)) is { } part)
                shares = new(
                    shares.Power * part.powerMP,
                    shares.Torque * part.acceMP,
                    shares.Grip * part.handlingMP,
                    shares.Nitro * part.nitroMP,
                    shares.ShiftTime * part.shiftTimeMP
                );
        return shares;
    }

    /// <summary>Applies the upgrades to the car's engine, tires, brakes, gearbox and nitro.</summary>
    /// <param name="sold">The same car without any upgrades.</param>
    public void Tune(Vehicle vehicle, Vehicle sold)
    {
        var (behaviour, first) = (vehicle.Behaviour, sold.Behaviour);
        behaviour.PowerOffset = first.Power * Power - behaviour.Engine!.power;
        behaviour.TorqueOffset = first.Torque * Torque - behaviour.Engine.torque;
        EnginePeaks.Fit(behaviour);
        behaviour.FrontBrakes.Pressure = first.FrontBrakes.Pressure * Grip;
        behaviour.RearBrakes.Pressure = first.RearBrakes.Pressure * Grip;
        foreach (var wheel in vehicle.Wheels)
            wheel.Instance!.grip = Grip;

        var (gears, soldGears) = (vehicle.Transmission, sold.Transmission);
        gears.ShiftDelay = soldGears.ShiftDelay * ShiftTime;
        gears.ClutchInDelay = soldGears.ClutchInDelay * ShiftTime;
        gears.ClutchOutDelay = soldGears.ClutchOutDelay * ShiftTime;

        // A nitro upgrade also adds nitro to cars that are sold without it.
        behaviour.useNOS = first.useNOS || Nitro > 1f;
        behaviour.NOSCapacity = first.NOSCapacity * Nitro;
        behaviour.NOSBoost = first.NOSBoost * Nitro;
    }
}
