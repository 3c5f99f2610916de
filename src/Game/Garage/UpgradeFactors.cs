using Nimbo;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Effects of a car's upgrades, as multipliers for the stats of the stock car.</summary>
/// <param name="Grip">Grip of the tires. The brakes improve with it.</param>
/// <param name="ShiftTime">Duration of a gear change.</param>
public readonly record struct UpgradeFactors(float Power, float Torque, float Grip, float Nitro, float ShiftTime)
{
    static readonly UpgradeFactors None = new(1f, 1f, 1f, 1f, 1f);

    /// <param name="levels">In the order of <see cref="UpgradePart.All"/>; null for a stock car.</param>
    /// <param name="find">Returns the effects of the catalog item with this id.</param>
    public static UpgradeFactors Of(string carItemID, int[]? levels, Func<string, UpgradeData?> find)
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
    /// <param name="stock">The same car without any upgrades.</param>
    public void Tune(Vehicle vehicle, Vehicle stock)
    {
        var (behavior, stockBehavior) = (vehicle.Behaviour, stock.Behaviour);
        behavior.PowerOffset = stockBehavior.Power * Power - behavior.Engine!.power;
        behavior.TorqueOffset = stockBehavior.Torque * Torque - behavior.Engine.torque;
        EnginePeaks.Fit(behavior);
        behavior.FrontBrakes.Pressure = stockBehavior.FrontBrakes.Pressure * Grip;
        behavior.RearBrakes.Pressure = stockBehavior.RearBrakes.Pressure * Grip;
        foreach (var wheel in vehicle.Wheels)
            wheel.Instance!.grip = Grip;

        var (gears, stockGears) = (vehicle.Transmission, stock.Transmission);
        gears.ShiftDelay = stockGears.ShiftDelay * ShiftTime;
        gears.ClutchInDelay = stockGears.ClutchInDelay * ShiftTime;
        gears.ClutchOutDelay = stockGears.ClutchOutDelay * ShiftTime;

        // A nitro upgrade also adds nitro to cars that are sold without it.
        behavior.useNOS = stockBehavior.useNOS || Nitro > 1f;
        behavior.NOSCapacity = stockBehavior.NOSCapacity * Nitro;
        behavior.NOSBoost = stockBehavior.NOSBoost * Nitro;
    }
}
