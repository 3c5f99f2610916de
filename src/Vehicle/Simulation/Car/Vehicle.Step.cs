namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Runs one physics step.</summary>
    /// <remarks>
    /// The statistics come first, because everything else reads them. The torque uses the burnout intensity of the previous step, because
    /// burnouts are only updated after it. Later in the same step, the wheels apply the values set here.
    /// </remarks>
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
