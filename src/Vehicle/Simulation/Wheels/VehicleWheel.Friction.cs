namespace Rigwork.Core;

public partial class VehicleWheel
{
    // Limits of the friction values while a car with a low handling rate drifts.
    const float MinDriftForwardFrictionMultiplier = 0.75f;
    const float MaxDriftForwardFrictionMultiplier = 1.25f;
    const float MinDriftSidewaysFrictionMultiplier = 0.45f;
    const float MaxDriftSidewaysFrictionMultiplier = 1f;

    // The ground, the aids and other callers change these multipliers between two friction updates. Each update resets them.
    [Runtime]
    float forwardFrictionStiffnessMultiplier = 1f;

    [Runtime]
    float sidewaysFrictionStiffnessMultiplier = 1f;

    [Runtime]
    internal float forwardSmoothSlip;

    [Runtime]
    internal float sidewaysSmoothSlip;

    /// <summary>Forward slip at which the tire grips best.</summary>
    [Runtime]
    internal float forwardExtremumSlip;

    /// <summary>Sideways slip at which the tire grips best.</summary>
    [Runtime]
    internal float sidewaysExtremumSlip;

    [Runtime]
    internal float averageExtremumSlip;

    /// <summary>The larger of the forward and the sideways slip.</summary>
    [Runtime]
    internal float totalSlip;

    /// <summary>How far the slip exceeds the optimum: 0 up to the optimum, 1 for a tire that only slides.</summary>
    [Runtime]
    internal float totalSlipFactor;

    /// <summary>Smoothed measure of how much the wheel slides sideways or spins.</summary>
    [Runtime]
    float sqrRelativeVelocity;

    [Runtime]
    float sideOffset;

    public float ForwardFrictionStiffness => wheelCollider ? wheelCollider.ForwardFriction.Stiffness : 0f;
    public float SidewaysFrictionStiffness => wheelCollider ? wheelCollider.SidewaysFriction.Stiffness : 0f;
    public float CurrentWheelColliderForwardFrictionStiffness => ForwardFrictionStiffness;
    public float CurrentWheelColliderSidewaysFrictionStiffness => SidewaysFrictionStiffness;

    /// <summary>Torque, in N·m, at which the tire starts to spin under its current load.</summary>
    internal float GripTorque =>
        wheelCollider ? HitInfo.Force * wheelCollider.ForwardFriction.ExtremumValue * ForwardFrictionStiffness * CurrentRadius : 0f;

    /// <summary>Share of the tire's grip, 0 to 1, that cornering leaves for driving and braking.</summary>
    internal float ForwardGripShare
    {
        get
        {
            if (!wheelCollider)
                return 1f;
            var aside = Utility.Clamp01(MathF.Abs(HitInfo.SidewaysSlip) / MathF.Max(wheelCollider.SidewaysFriction.ExtremumSlip, 0.01f));
            return MathF.Sqrt(1f - 0.9f * aside * aside);
        }
    }

    public void MultiplyForwardFrictionStiffness(float factor) => forwardFrictionStiffnessMultiplier *= MathF.Abs(factor);

    public void MultiplySidewaysFrictionStiffness(float factor) => sidewaysFrictionStiffnessMultiplier *= MathF.Abs(factor);

    /// <summary>Updates the contact with the ground, and returns it.</summary>
    public ref readonly WheelHit GetWheelHit()
    {
        if (wheelCollider)
            IsGrounded = wheelCollider.GetGroundHit(out hitInfo);
        return ref hitInfo;
    }

    void UpdateFriction()
    {
        mass = MathF.Max(mass, 1f);
        var vehicle = vehicleInstance;
        if (Awaken)
            UpdateSteerAngle(vehicle);
        if (!wheelCollider || !vehicle || vehicle.rigidbody is not { } body)
            return;

        ReadContact(body);
        if (Awaken)
        {
            RefreshGround();
            if (TireCompound is { } compound)
                SetFrictionCurves(vehicle, compound);
        }
        SyncSuspension(vehicle);
        if (!Awaken)
            return;
        ApplyGround(vehicle);
        foreach (var zone in damageZones)
            CheckDamageZone(zone);
    }

    void UpdateSteerAngle(Vehicle? vehicle)
    {
        CurrentSteerAngle = CurrentFakeSteerAngle = trailerInstance ? 0f : steerAngle;
        if (!vehicle || trailerInstance || Settings.counterSteerType != ToolkitSettings.CounterSteerType.VisualsOnly || !isFront)
            return;
        var shown = CurrentFakeSteerAngle;
        vehicle.ApplyCounterSteerHelper(ref shown);
        CurrentFakeSteerAngle = shown;
    }

    void ReadContact(RigidBody body)
    {
        GetWheelHit();
        RPM = wheelCollider!.Rpm;
        AngularVelocity = RPM * (MathF.Tau / 60f);
        Speed = Utility.RPMToSpeed(RPM, CurrentRadius);

        var toWheel = Quaternion.Conjugate(Transform.Rotation);
        LocalVelocity = Vector3.Transform(body.VelocityAt(IsGrounded ? HitInfo.Point : Transform.Position), toWheel);
        RelativeVelocity = Vector3.Transform(body.Velocity, toWheel);
        LocalAngularVelocity = Vector3.Transform(body.AngularVelocity, toWheel);

        var slipInertia = Utility.Round(RPM, 1) == 0f ? 1f : Utility.DeltaTime * 2.5f;
        forwardSmoothSlip = Utility.Lerp(forwardSmoothSlip, HitInfo.ForwardSlip, slipInertia);
        sidewaysSmoothSlip = Utility.Lerp(sidewaysSmoothSlip, HitInfo.SidewaysSlip, slipInertia);
        sqrRelativeVelocity = Utility.Lerp(sqrRelativeVelocity, RelativeVelocity.X * RelativeVelocity.X * 0.02f, Time.PhysicsStep * 5f);
        if (HitInfo.ForwardSlip > 0f)
            sqrRelativeVelocity += HitInfo.ForwardSlip * 0.5f;
    }

    void SetFrictionCurves(Vehicle vehicle, VehicleTireCompound compound)
    {
        var handling = vehicle.Stability.HandlingRate;
        var wetness = GroundMapper ? GroundMapper.Map[ClampedCurrentGroundMapIndex].Wetness : 0f;

        CurrentWheelColliderForwardFriction = IsBraking(compound)
            ? compound.wheelColliderBrakeFriction
            : compound.wheelColliderAccelerationFriction;
        CurrentWheelColliderSidewaysFriction = compound.wheelColliderSidewaysFriction;
        var forward = CurrentWheelColliderForwardFriction;
        var sideways = CurrentWheelColliderSidewaysFriction;

        var widthInMillimeters = Width * 1000f;
        wheelCollider!.ForwardFriction = Curve(
            forward,
            Drifting(forward, sqrRelativeVelocity, isFront),
            handling,
            compound.GetStiffness(forward.GetStiffness(Speed) * grip * forwardFrictionStiffnessMultiplier, widthInMillimeters, wetness)
        );
        wheelCollider.SidewaysFriction = Curve(
            sideways,
            DriftingSideways(sideways, sqrRelativeVelocity),
            handling,
            compound.GetStiffness(sideways.GetStiffness(Speed) * grip * sidewaysFrictionStiffnessMultiplier, widthInMillimeters, wetness)
        );

        forwardExtremumSlip = forward.extremumSlip;
        sidewaysExtremumSlip = sideways.extremumSlip;
        averageExtremumSlip = Utility.Average(forwardExtremumSlip, sidewaysExtremumSlip);
        forwardFrictionStiffnessMultiplier = sidewaysFrictionStiffnessMultiplier = 1f;
    }

    /// <summary>
    /// Returns whether the slip opposes the wheel's rotation. Always false for simple compounds, which have no separate friction curve for
    /// braking.
    /// </summary>
    bool IsBraking(VehicleTireCompound compound)
    {
        if (compound.frictionComplexity == VehicleTireCompound.FrictionComplexity.Simple)
            return false;
        var rolling = Utility.Approximately(RPM, 0f) ? LocalVelocity.Z : RPM;
        return rolling < 0f != HitInfo.ForwardSlip < 0f;
    }

    /// <summary>
    /// Returns the peak and the asymptote of the friction curve for a drifting car with a handling rate of 0. The front loses more grip
    /// than the rear.
    /// </summary>
    internal static (float Extremum, float Asymptote) Drifting(
        in VehicleTireCompound.WheelColliderFrictionCurve curve,
        float sliding,
        bool isFront
    )
    {
        if (!isFront)
            return (Limit(curve.extremumValue - sliding), Limit(curve.asymptoteValue + sliding));
        return (Limit(curve.extremumValue - 2f * sliding, 0.5f), Limit(curve.asymptoteValue - 2f * sliding, 0.5f));

        static float Limit(float value, float lowShare = 1f) =>
            Utility.Limit(value, lowShare * MinDriftForwardFrictionMultiplier, MaxDriftForwardFrictionMultiplier);
    }

    internal static (float Extremum, float Asymptote) DriftingSideways(
        in VehicleTireCompound.WheelColliderFrictionCurve curve,
        float sliding
    ) =>
        (
            Utility.Limit(curve.extremumValue - sliding, MinDriftSidewaysFrictionMultiplier, MaxDriftSidewaysFrictionMultiplier),
            Utility.Limit(curve.asymptoteValue - sliding, MinDriftSidewaysFrictionMultiplier, MaxDriftSidewaysFrictionMultiplier)
        );

    static WheelFrictionCurve Curve(
        in VehicleTireCompound.WheelColliderFrictionCurve curve,
        (float Extremum, float Asymptote) drifting,
        float handling,
        float stiffness
    ) =>
        new(
            curve.extremumSlip,
            Utility.Lerp(drifting.Extremum, curve.extremumValue, handling),
            curve.asymptoteSlip,
            Utility.Lerp(drifting.Asymptote, curve.asymptoteValue, handling),
            stiffness
        );
}
