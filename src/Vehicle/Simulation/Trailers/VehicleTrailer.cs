namespace Rigwork.Core;

/// <summary>
/// A vehicle without a powertrain, towed by another one. It runs the same frame and step code as any vehicle, and then updates its link,
/// wheels and parking stands.
/// </summary>
public partial class VehicleTrailer : Vehicle
{
    public bool useBrakes;

    JointModule? joint;
    BehaviourModule? trailerBehaviour;
    BrakeModule? trailerBrakes;
    FollowerModifierModule? followerModifier;

    public JointModule Joint => joint ??= new();
    public new BehaviourModule Behaviour => trailerBehaviour ??= new();
    public FollowerModifierModule FollowerModifier => followerModifier ??= new();

    /// <summary>Null unless the trailer has brakes of its own.</summary>
    public BrakeModule? Brakes => useBrakes ? trailerBrakes ??= new() : null;

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (!Awaken)
            return;
        UpdateLink();
        RollWithTowingVehicle();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Awaken)
            MoveStands(Time.Delta);
    }

    /// <summary>The trailer's own part of the initialization.</summary>
    public new void Restart()
    {
        Initialize();
        UpdateLink();
        StartStands();
    }

    public new void Initialize()
    {
        linkJoint = null;
        linkJustBroke = null;
        ResetStands();
    }

    /// <summary>
    /// Applies a tiny torque that follows the towing vehicle's throttle. The change wakes the trailer if its physics has fallen asleep.
    /// </summary>
    void RollWithTowingVehicle()
    {
        var torque = 0f;
        if (Joint.ConnectedVehicle is { } towing)
        {
            ref readonly var driver = ref towing.Inputs;
            torque = Utility.Clamp01(driver.Fuel - driver.Brake) * driver.Direction;
        }
        foreach (var wheel in wheels)
            if (wheel.Instance)
                wheel.Instance.motorTorque = torque;
    }
}
