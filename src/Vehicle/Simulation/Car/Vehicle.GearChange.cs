namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Half the minimum time, in seconds, between an upshift and the next downshift.</summary>
    const float MinChangeSeconds = 0.25f;

    static readonly string[] GearNames = [.. Enumerable.Range(1, 32).Select(n => n.ToString())];

    // Steps of a gear change: the clutch opens and the lever moves, the gear engages, the clutch closes. Times are in game time.
    [Runtime]
    int nextGear;

    [Runtime]
    bool isNextGearEngaged;

    [Runtime]
    float gearChangeDue;

    /// <summary>
    /// Game time until which the gearbox doesn't shift down. Unlike a flag, this can't get stuck when a gear change is interrupted.
    /// </summary>
    [Runtime]
    float shiftDownLockedUntil;

    bool CanShiftDown => Time.Now >= shiftDownLockedUntil;

    /// <summary>Starts a gear change, and cancels one that is in progress.</summary>
    public void RequestChangeGear(int gear, bool immediate)
    {
        EndGearChange();
        if (immediate)
            waitingShifts = 0;
        if (gear < Neutral && stats.isReversing || gear >= Transmission.GearsCount)
            return;

        var isUp = gear >= 0 ? stats.currentGear < gear || stats.isNeutral : gear >= inputs.Direction;
        var isDown = gear >= 0 ? !isUp && gear < stats.currentGear : !isUp;
        stats.isChangingGear = true;
        stats.isChangingGearUp = isUp;
        stats.isChangingGearDown = isDown;
        currentGearToString = "N";
        if (stats.isEngineRunning && isUp)
            sfx?.GearboxShiftUp();
        if (stats.isEngineRunning && isDown)
            sfx?.GearboxShiftDown();

        nextGear = gear;
        isNextGearEngaged = false;
        gearChangeDue = Time.Now + Transmission.ClutchOutDelay + Transmission.ShiftDelay;
        // In neutral, the clutch is open already.
        if (!immediate && !(stats.isNeutral && gear is 0 or Reverse))
            return;
        EngageNextGear();
        EndGearChange();
    }

    /// <summary>Changes into the lowest gear whose shifting speed, times the factor, is above the given speed.</summary>
    public void RequestSearchGear(float speed, float factor, bool immediate)
    {
        var gear = 0;
        while (
            gear < Transmission.GearsCount - 1
            && speed
                >= factor
                    * (
                        Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed)
                            ? overrideSpeed
                            : Transmission.GetSpeedTarget(1, gear)
                    )
        )
            gear++;
        RequestChangeGear(gear, immediate);
    }

    void ContinueGearChange()
    {
        if (Time.Now < gearChangeDue)
            return;
        if (isNextGearEngaged)
            EndGearChange();
        else
            EngageNextGear();
    }

    void EngageNextGear()
    {
        isNextGearEngaged = true;
        gearChangeDue += Transmission.ClutchInDelay;
        stats.currentGear = Math.Max(nextGear, 0);
        if (!inputs.overrideInputs)
            inputs.Direction = Math.Sign(nextGear - Neutral);
        stats.isNeutral = inputs.Direction == 0;
        stats.isReversing = inputs.Direction < 0;
        RefreshTargetSpeeds();

        if (!stats.isChangingGearUp && nextGear >= Neutral)
            return;
        var change = Transmission.ClutchOutDelay + Transmission.ShiftDelay + Transmission.ClutchInDelay;
        shiftDownLockedUntil = gearChangeDue + 2f * MathF.Max(change, MinChangeSeconds);
    }

    void EndGearChange()
    {
        currentGearToString = NameOf(inputs.Direction, stats.currentGear);
        stats.isChangingGear = stats.isChangingGearUp = stats.isChangingGearDown = false;
        ClearGearRequests();
    }

    static string NameOf(int direction, int gear) =>
        direction switch
        {
            < 0 => "R",
            0 => "N",
            _ => GearNames[Math.Min(gear, GearNames.Length - 1)],
        };

    public void RefreshTargetSpeeds()
    {
        var gear = stats.currentGear;
        if (stats.isEngineStarting)
            stats.currentGearSpeedTarget = Transmission.GetMinSpeedTarget(1, 0);
        else if (inputs.Direction >= 0 && Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed))
            stats.currentGearSpeedTarget = overrideSpeed;
        else
            stats.currentGearSpeedTarget = Transmission.GetSpeedTarget(inputs.Direction, gear);
        stats.currentGearMinSpeedTarget = stats.isEngineStarting ? 0f : Transmission.GetMinSpeedTarget(inputs.Direction, gear);
        stats.currentGearRatio = Transmission.GetGearRatio(inputs.Direction, gear, false, false);
    }
}
