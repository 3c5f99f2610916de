namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Shortest time, in seconds, that no gear is taken back after a change up.</summary>
    const float ShortestHold = 0.25f;

    static readonly string[] GearNames = [.. Enumerable.Range(1, 32).Select(n => n.ToString())];

    // A change goes: clutch out and lever over, the gear engages, clutch in. Times are those of the game.
    [Runtime]
    int nextGear;

    [Runtime]
    bool isNextGearIn;

    [Runtime]
    float gearChangeDue;

    /// <summary>A time can't get stuck as a flag could when a change is broken off.</summary>
    [Runtime]
    float shiftDownLockedUntil;

    bool CanShiftDown => Time.Now >= shiftDownLockedUntil;

    /// <summary>Breaks off a change that is under way.</summary>
    public void RequestChangeGear(int gear, bool immediate)
    {
        EndGearChange();
        if (gear < Neutral && stats.isReversing || gear >= Transmission.GearsCount)
            return;

        var isUp = gear >= 0 ? stats.currentGear < gear || stats.isNeutral : gear >= inputs.Direction;
        var isDown = gear >= 0 ? !isUp && gear < stats.currentGear : !isUp;
        (stats.isChangingGear, stats.isChangingGearUp, stats.isChangingGearDown) = (true, isUp, isDown);
        currentGearToString = "N";
        if (stats.isEngineRunning && isUp)
            sfx?.GearboxShiftUp();
        if (stats.isEngineRunning && isDown)
            sfx?.GearboxShiftDown();

        (nextGear, isNextGearIn) = (gear, false);
        gearChangeDue = Time.Now + Transmission.ClutchOutDelay + Transmission.ShiftDelay;
        // From neutral the clutch is open already.
        if (!immediate && !(stats.isNeutral && gear is 0 or Reverse))
            return;
        EngageNextGear();
        EndGearChange();
    }

    /// <summary>Into the first gear that reaches the speed times the factor.</summary>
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

    void GoOnChangingGear()
    {
        if (Time.Now < gearChangeDue)
            return;
        if (isNextGearIn)
            EndGearChange();
        else
            EngageNextGear();
    }

    void EngageNextGear()
    {
        isNextGearIn = true;
        gearChangeDue += Transmission.ClutchInDelay;
        stats.currentGear = Math.Max(nextGear, 0);
        if (!inputs.overrideInputs)
            inputs.Direction =
                nextGear < Neutral ? -1
                : nextGear == Neutral ? 0
                : 1;
        (stats.isNeutral, stats.isReversing) = (inputs.Direction == 0, inputs.Direction < 0);
        RefreshTargetSpeeds();

        if (!stats.isChangingGearUp && nextGear >= Neutral)
            return;
        var change = Transmission.ClutchOutDelay + Transmission.ShiftDelay + Transmission.ClutchInDelay;
        shiftDownLockedUntil = gearChangeDue + 2f * MathF.Max(change, ShortestHold);
    }

    void EndGearChange()
    {
        currentGearToString = NameOf(inputs.Direction, stats.currentGear);
        stats.isChangingGear = stats.isChangingGearUp = stats.isChangingGearDown = false;
        ClearGearRequests();
    }

    /// <summary>What a driver wants to read: while the lever is on its way, the gear it goes to.</summary>
    public string ComingGearToString =>
        !stats.isChangingGear
            ? currentGearToString
            : NameOf(
                nextGear < Neutral ? -1
                    : nextGear == Neutral ? 0
                    : 1,
                nextGear
            );

    static string NameOf(int direction, int gear) =>
        direction < 0 ? "R"
        : direction == 0 ? "N"
        : GearNames[Math.Min(gear, GearNames.Length - 1)];

    public void RefreshTargetSpeeds()
    {
        var gear = stats.currentGear;
        stats.currentGearSpeedTarget =
            stats.isEngineStarting ? Transmission.GetMinSpeedTarget(1, 0)
            : inputs.Direction >= 0 && Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed) ? overrideSpeed
            : Transmission.GetSpeedTarget(inputs.Direction, gear);
        stats.currentGearMinSpeedTarget = stats.isEngineStarting ? 0f : Transmission.GetMinSpeedTarget(inputs.Direction, gear);
        stats.currentGearRatio = Transmission.GetGearRatio(inputs.Direction, gear, false, false);
    }
}
