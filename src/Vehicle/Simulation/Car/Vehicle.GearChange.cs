using System.Collections;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Shortest time, in seconds, that no gear is taken back after a change up.</summary>
    const float ShortestHold = 0.25f;

    [Runtime] Routine? gearboxShiftRoutine;
    /// <summary>Game time. A time can't get stuck as a flag could when a change is broken off.</summary>
    [Runtime] float shiftDownLockedUntil;

    bool CanShiftDown => Time.Now >= shiftDownLockedUntil;

    /// <summary>Breaks off a change that is under way.</summary>
    public void RequestChangeGear(int gear, bool immediate)
    {
        StopRoutine(gearboxShiftRoutine);
        EndGearChange();
        gearboxShiftRoutine = StartRoutine(ChangeGear(gear, immediate));
    }

    /// <summary>Into the first gear that reaches the speed times the factor.</summary>
    public void RequestSearchGear(float speed, float factor, bool immediate)
    {
        var gear = 0;
        while (gear < Transmission.GearsCount - 1 && speed >= factor * (Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed) ? overrideSpeed : Transmission.GetSpeedTarget(1, gear))) gear++;
        RequestChangeGear(gear, immediate);
    }

    IEnumerator ChangeGear(int gear, bool immediate)
    {
        if (gear < Neutral && stats.isReversing || gear >= Transmission.GearsCount) yield break;

        var isUp = gear >= 0 ? stats.currentGear < gear || stats.isNeutral : gear >= inputs.Direction;
        var isDown = gear >= 0 ? !isUp && gear < stats.currentGear : !isUp;
        (stats.isChangingGear, stats.isChangingGearUp, stats.isChangingGearDown) = (true, isUp, isDown);
        currentGearToString = "N";
        if (stats.isEngineRunning && isUp) sfx?.GearboxShiftUp();
        if (stats.isEngineRunning && isDown) sfx?.GearboxShiftDown();

        // From neutral the clutch is open already.
        immediate |= stats.isNeutral && gear is 0 or Reverse;
        if (!immediate) yield return Wait.Seconds(Transmission.ClutchOutDelay + Transmission.ShiftDelay);

        stats.currentGear = Math.Max(gear, 0);
        if (!inputs.overrideInputs) inputs.Direction = gear < Neutral ? -1 : gear == Neutral ? 0 : 1;
        (stats.isNeutral, stats.isReversing) = (inputs.Direction == 0, inputs.Direction < 0);
        RefreshTargetSpeeds();
        if (!immediate) yield return Wait.Seconds(Transmission.ClutchInDelay);

        if (isUp || isDown && gear < Neutral)
            shiftDownLockedUntil = Time.Now + 2f * MathF.Max(Transmission.ClutchOutDelay + Transmission.ShiftDelay + Transmission.ClutchInDelay, ShortestHold);
        EndGearChange();
    }

    void EndGearChange()
    {
        currentGearToString = inputs.Direction < 0 ? "R" : inputs.Direction == 0 ? "N" : GearNames[Math.Min(stats.currentGear, GearNames.Length - 1)];
        stats.isChangingGear = stats.isChangingGearUp = stats.isChangingGearDown = false;
        ClearGearRequests();
    }

    static readonly string[] GearNames = [.. Enumerable.Range(1, 32).Select(n => n.ToString())];

    public void RefreshTargetSpeeds()
    {
        var gear = stats.currentGear;
        stats.currentGearSpeedTarget = stats.isEngineStarting ? Transmission.GetMinSpeedTarget(1, 0)
            : inputs.Direction >= 0 && Transmission.GetGearShiftOverrideSpeed(gear, out var overrideSpeed) ? overrideSpeed
            : Transmission.GetSpeedTarget(inputs.Direction, gear);
        stats.currentGearMinSpeedTarget = stats.isEngineStarting ? 0f : Transmission.GetMinSpeedTarget(inputs.Direction, gear);
        stats.currentGearRatio = Transmission.GetGearRatio(inputs.Direction, gear, false, false);
    }
}
