namespace Rigwork.Core;

/// <remarks>An automatic gearbox shifts by speed, and by what the pedals reveal about the driver's intentions.</remarks>
public partial class Vehicle
{
    /// <summary>
    /// Multiplier for the shifting speeds, which are meant for full throttle. At half throttle, the car would take too long to reach them,
    /// and would be stuck in first gear.
    /// </summary>
    [Runtime]
    float shiftEagerness = 1f;

    /// <summary>
    /// Multiplier for the shifting speeds. It falls while the car no longer gains speed on a light throttle, until the gearbox shifts up.
    /// Only flooring the pedal or braking raises it again. Otherwise, the gearbox would keep shifting back and forth.
    /// </summary>
    [Runtime]
    float shiftPatience = 1f;

    /// <summary>Speed that the car is holding, in km/h.</summary>
    [Runtime]
    float heldSpeed;

    /// <summary>How long the car has held its speed, in seconds.</summary>
    [Runtime]
    float heldSeconds;

    /// <summary>How long the pedal has been fully pressed, in seconds.</summary>
    [Runtime]
    float flooredSeconds;

    void AutoGearboxShiftUpDown(float speed)
    {
        UpdateEagerness();
        UpdatePatience(speed);
        var eagerness = shiftEagerness * shiftPatience;
        var gear = stats.currentGear;
        if (gear < Transmission.GearsCount - 1 && speed > GearShiftSpeed(gear) * eagerness)
        {
            GearShiftUpEffects();
            RequestChangeGear(gear + 1, immediate: false);
        }
        else if (CanShiftDown && gear > 0 && speed < GearShiftSpeed(gear - 1) * eagerness * ShiftGap)
            RequestChangeGear(gear - 1, immediate: false);
    }

    /// <summary>Lowers the multiplier slowly, so that briefly easing off the pedal changes little, and raises it quickly.</summary>
    void UpdateEagerness()
    {
        const float MinEagerness = 0.5f;
        const float Rise = 4f; // per second
        const float Fall = 0.3f; // per second
        float wanted;
        if (inputs.Brake > 0f)
            wanted = 1f;
        else
            wanted = inputs.RawFuel == 0f ? shiftEagerness : Utility.Lerp(MinEagerness, 1f, inputs.RawFuel * inputs.RawFuel);
        shiftEagerness = Utility.MoveTowards(shiftEagerness, wanted, Time.Delta * (wanted > shiftEagerness ? Rise : Fall));
        flooredSeconds = inputs.RawFuel > 0.9f ? flooredSeconds + Time.Delta : 0f;
    }

    void UpdatePatience(float speed)
    {
        const float MinPatience = 0.7f;
        const float Rise = 2f; // per second
        const float Fall = 0.1f; // per second
        const float SpeedTolerance = 0.5f; // km/h
        const float MaxHoldSeconds = 1.5f;
        if (flooredSeconds > 0f || inputs.Brake > 0f)
        {
            shiftPatience = Utility.MoveTowards(shiftPatience, 1f, Time.Delta * Rise);
            heldSeconds = 0f;
        }
        else if (MathF.Abs(speed - heldSpeed) > SpeedTolerance)
        {
            heldSpeed = speed;
            heldSeconds = 0f;
        }
        else if ((heldSeconds += Time.Delta) > MaxHoldSeconds)
            shiftPatience = Utility.MoveTowards(shiftPatience, MinPatience, Time.Delta * Fall);
    }

    /// <summary>
    /// Share of the upshift speed at which the gearbox shifts down again. Without a gap, it would shift back and forth whenever the driver
    /// holds a speed or taps a key. When braking or keeping the pedal down, the driver wants the lower gear sooner.
    /// </summary>
    float ShiftGap
    {
        get
        {
            if (inputs.Brake > 0f)
                return 1f;
            return flooredSeconds > 0.7f ? 0.9f : 0.65f;
        }
    }

    /// <summary>Speed, in km/h, at which the gearbox shifts up from a gear.</summary>
    float GearShiftSpeed(int gear)
    {
        var speed =
            (Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed) ? overrideSpeed : Transmission.GetSpeedTarget(1, gear))
            * MathF.Max(Transmission.Efficiency, 0.25f);
        return speed * Utility.InverseLerp(Transmission.GetMinSpeedTarget(1, gear) / speed, 1f, gearShiftRPMFactor);
    }
}
