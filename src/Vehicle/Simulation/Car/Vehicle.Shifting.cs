namespace Rigwork.Core;

/// <summary>When an automatic gearbox goes up and down: by the speed, and by what the driver's foot tells of his wishes.</summary>
public partial class Vehicle
{
    /// <summary>
    /// Share of the full shifting speeds that a light foot gets. With those of full throttle the engine would hold a car
    /// back in first gear for as long as the pedal is pressed halfway.
    /// </summary>
    [Runtime]
    float shiftEagerness = 1f;

    /// <summary>
    /// Falls while a gear gets the car no further on a light foot, until the next one has its turn. Only who presses the pedal down or
    /// brakes wants the low gears back: else the gearbox would hunt.
    /// </summary>
    [Runtime]
    float shiftPatience = 1f;

    /// <summary>km/h, and seconds that the car has kept it.</summary>
    [Runtime]
    float keptSpeed,
        keptFor;

    /// <summary>Seconds that the pedal has been down wholly.</summary>
    [Runtime]
    float floored;

    void AutoGearboxShiftUpDown(float speed)
    {
        JudgeFoot();
        JudgeProgress(speed);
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

    /// <summary>Eagerness falls slowly, so that a pedal let go for a moment changes nothing, and is back at once.</summary>
    void JudgeFoot()
    {
        const float Gentlest = 0.5f,
            Rise = 4f,
            Fall = 0.3f; // 1/s
        var wanted =
            inputs.Brake > 0f ? 1f
            : inputs.RawFuel == 0f ? shiftEagerness
            : Utility.Lerp(Gentlest, 1f, inputs.RawFuel * inputs.RawFuel);
        shiftEagerness = Utility.MoveTowards(shiftEagerness, wanted, Time.Delta * (wanted > shiftEagerness ? Rise : Fall));
        floored = inputs.RawFuel > 0.9f ? floored + Time.Delta : 0f;
    }

    void JudgeProgress(float speed)
    {
        const float Least = 0.7f,
            Rise = 2f,
            Fall = 0.1f; // 1/s
        const float Even = 0.5f,
            LongestWait = 1.5f; // km/h, seconds
        if (floored > 0f || inputs.Brake > 0f)
        {
            shiftPatience = Utility.MoveTowards(shiftPatience, 1f, Time.Delta * Rise);
            keptFor = 0f;
        }
        else if (MathF.Abs(speed - keptSpeed) > Even)
            (keptSpeed, keptFor) = (speed, 0f);
        else if ((keptFor += Time.Delta) > LongestWait)
            shiftPatience = Utility.MoveTowards(shiftPatience, Least, Time.Delta * Fall);
    }

    /// <summary>
    /// Share of the speed for up at which the gearbox goes down again. Without a gap it would go to and fro wherever somebody holds a
    /// speed, also by short kicks of a key. Who brakes, or keeps the pedal down, wants the lower gear soon.
    /// </summary>
    float ShiftGap =>
        inputs.Brake > 0f ? 1f
        : floored > 0.7f ? 0.9f
        : 0.65f;

    /// <summary>km/h at which a gear is left for the next.</summary>
    float GearShiftSpeed(int gear)
    {
        var speed =
            (Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed) ? overrideSpeed : Transmission.GetSpeedTarget(1, gear))
            * MathF.Max(Transmission.Efficiency, 0.25f);
        return speed * Utility.InverseLerp(Transmission.GetMinSpeedTarget(1, gear) / speed, 1f, gearShiftRPMFactor);
    }
}
