namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// Reads the driver's controls first, then updates the engine, the gearbox and the lights, and finally handles resets.
    /// </summary>
    protected override void OnFrame()
    {
        if (!Awaken)
            return;
        if (!IsTrailer)
        {
            if (!isAI || UpdateAI(VehicleAIBehaviour.UpdateType.NormalUpdate))
                inputs.Update(this);
            isTrailerLinkPressWaiting |= inputs.TrailerLinkSwitchWasPressed;
            StartOrShutEngine();
            LaunchControl();
            GearBox();
        }
        LightInputs();
        VehicleReset();
    }

    // ---- Trailer switch: a press seen in a frame counts in exactly one physics step ----

    [Runtime]
    bool isTrailerLinkPressWaiting;

    [Runtime]
    internal bool IsTrailerLinkPressed { get; private set; }

    void HandOverTrailerLinkPress() => (IsTrailerLinkPressed, isTrailerLinkPressWaiting) = (isTrailerLinkPressWaiting, false);

    /// <summary>Holds the engine at the speed of its peak torque until the car moves.</summary>
    void LaunchControl()
    {
        if (!Stability.UseLaunchControl || !stats.isEngineRunning || stats.isEngineStarting)
        {
            stats.isLaunchControlActive = false;
            return;
        }
        if (inputs.LaunchControlSwitchWasPressed)
            stats.isLaunchControlActive = !stats.isLaunchControlActive;
        if (
            stats.isLaunchControlActive
            && (Utility.Round(stats.averageMotorWheelsSpeed, 1) != 0f || Utility.Round(stats.currentSpeed, 1) != 0f)
        )
            stats.isLaunchControlActive = false;
    }
}
