using System.Collections;

namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Seconds that an engine without a sound of its own turns on the starter, twice.</summary>
    const float StarterTime = 0.5f;

    [Runtime]
    float autoShutDownTimer;

    /// <summary>By its switch, by any key, or by itself when it has idled for long or the tank is empty.</summary>
    void StartOrShutEngine()
    {
        var isSwitched = !IsDrivenByComputer && IsSwitchedByItself();
        if (stats.isEngineRunning && !stats.isEngineStarting && stats.fuelTank <= 0f)
            stats.isEngineRunning = false;
        if (stats.isEngineStarting || !inputs.EngineStartSwitchWasPressed && !isSwitched)
            return;
        if (stats.isEngineRunning)
            ShutEngine();
        else
            StartRoutine(StartEngine());
    }

    bool IsSwitchedByItself()
    {
        var settings = Settings;
        var isStarted = false;
        if (inputs.AnyInputWasPressed || !stats.isStationary)
        {
            autoShutDownTimer = 0f;
            isStarted =
                settings.engineStartMode == ToolkitSettings.EngineStartMode.AnyKeyPress
                && inputs.AnyInputWasPressed
                && !stats.isEngineRunning
                && !stats.isEngineStarting;
        }
        if (!stats.isEngineRunning || settings.engineStartMode == ToolkitSettings.EngineStartMode.Always || !settings.autoEngineShutDown)
            return isStarted;
        if (autoShutDownTimer >= settings.engineShutDownTimeout)
            return true;
        autoShutDownTimer += Time.Delta;
        return isStarted;
    }

    /// <summary>The driver turns the key: whoever gets in starts the engine, whoever leaves stops it.</summary>
    public void TurnKey(bool on)
    {
        if (on == (stats.isEngineRunning || stats.isEngineStarting))
            return;
        if (on)
        {
            TakeFirstGear();
            StartRoutine(StartEngine());
            return;
        }
        ShutEngine();
        // Else its lamps would tell for as long as it stands there what he did last.
        RequestChangeGear(Neutral, immediate: true);
        inputs.ResetInputs(this);
        stats.isSignalLeftLightsOn = stats.isSignalRightLightsOn = false;
    }

    void ShutEngine()
    {
        stats.isEngineRunning = false;
        // The engine runs down from where it was.
        var share = Utility.Clamp01(1f - Utility.Lerp(stats.rawWheelsRPM, stats.rawFuelRPM, inputs.Clutch));
        var highest =
            stats.isReversing || stats.currentGear == Transmission.GearsCount - 1 ? engineAccess.overRevRPM : engineAccess.redlineRPM;
        stats.rawStarterRPM = engineAccess.minimumRPM * share / Utility.Lerp(highest, engineAccess.redlineRPM, inputs.Clutch);
        autoShutDownTimer = 0f;
        RefreshTargetSpeeds();
    }

    /// <summary>
    /// Runs at once, as if it had been started before: on a grid nobody waits for a starter, nor looks for first gear.
    /// </summary>
    public void RunEngine()
    {
        stats.isEngineRunning = true;
        TakeFirstGear();
        RefreshTargetSpeeds();
    }

    /// <summary>In each frame in which a car waits on the grid, switched off: its engine is heard all the same.</summary>
    public void IdleAloud()
    {
        if (sfx is null || Enabled)
            return;
        (stats.isEngineRunning, stats.engineRPM) = (true, engineAccess.minimumRPM);
        sfx.Update();
    }

    void TakeFirstGear()
    {
        if (Settings.ManualTransmission && stats.isNeutral && !IsDrivenByComputer)
            RequestChangeGear(0, immediate: true);
    }

    IEnumerator StartEngine()
    {
        var wait = Engine?.Audio.startingClip is { } clip && clip ? clip.Seconds * 0.5f : StarterTime;
        if (stats.isEngineStall)
            isSignalLeftLightsOn = isSignalRightLightsOn = false;
        (stats.isEngineStall, stats.isEngineRunning, stats.isEngineStarting) = (false, false, true);
        sfx?.EngineStart();
        RefreshTargetSpeeds();
        yield return Wait.Seconds(wait);

        stats.isEngineRunning = !Settings.useFuelSystem || stats.fuelTank > 0f;
        RefreshTargetSpeeds();
        yield return Wait.Seconds(wait);

        stats.isEngineStarting = false;
        RefreshTargetSpeeds();
    }

    public void StallEngine()
    {
        if (Settings.useEngineStalling)
            (stats.isEngineRunning, stats.isEngineStarting, stats.isEngineStall) = (false, false, true);
    }
}
