namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// One physics step. The statistics come first, as all that follows reads them; the wheels apply what is written here
    /// later in the same step. Burnouts follow the torque, which works with the burnout of the step before.
    /// </summary>
    protected override void OnPhysicsStep()
    {
        if (!Awaken || !rigidbody)
            return;
        HandOverTrailerLinkPress();
        var isCar = !trailerInstance;
        if (isCar && isAI && UpdateAI(VehicleAIBehaviour.UpdateType.PhysicsStepUpdate))
            inputs.Update(this);
        stats.StepUpdate(this);
        Land();
        WeightDistribution();

        if (isCar)
        {
            UpdateEngine();
            CounterSteer();
            Steer();
            ArcadeSteerHelpers();
            Burnouts();
        }
        AntiSwayBars();
        Brakes();
        ABS();
        ESP();
        Aerodynamics();
        if (!isCar)
            return;
        Donuts();
        Drift();
    }

    void UpdateEngine()
    {
        BoostNOS();
        AspirationBoost();
        Torque();
        ChassisTorque();
        Fuel();
    }
}
