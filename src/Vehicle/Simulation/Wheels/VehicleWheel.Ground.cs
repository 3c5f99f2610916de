namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>1 for the ground under the wheel, 0 for the others.</summary>
    [Runtime] internal float[] groundsStrengths = [];

    /// <summary>Learns from the touched collider which ground it is.</summary>
    public void RefreshGround()
    {
        if (!IsGrounded)
        {
            GroundCollider = null;
            GroundMapper = null;
            IsOffRoading = false;
            CurrentGroundIndex = CurrentGroundMapIndex = -1;
            ClampedCurrentGroundIndex = ClampedCurrentGroundMapIndex = 0;
            return;
        }
        // All there is to know of a collider is known since the wheel came onto it.
        if (ReferenceEquals(HitInfo.Collider, GroundCollider) && GroundMapper) return;

        GroundCollider = HitInfo.Collider;
        GroundMapper = GroundCollider.GetComponent<VehicleGroundMapper>() is { } mapper ? mapper : AddMapper(GroundCollider);
        Array.Clear(groundsStrengths);
        if (GroundMapper.Type == VehicleGroundMapper.GroundType.Invalid)
        {
            CurrentGroundIndex = CurrentGroundMapIndex = -1;
            ClampedCurrentGroundIndex = ClampedCurrentGroundMapIndex = 0;
        }
        else
        {
            CurrentGroundMapIndex = ClampedCurrentGroundMapIndex = 0;
            CurrentGroundIndex = ClampedCurrentGroundIndex = GroundMapper.Map[0].index;
            if (CurrentGroundIndex < groundsStrengths.Length) groundsStrengths[CurrentGroundIndex] = 1f;
        }
        IsOffRoading = Settings.grounds[ClampedCurrentGroundIndex].isOffRoad;
    }

    VehicleGroundMapper AddMapper(Collider ground)
    {
        var mapper = ground.SceneObject.AddComponent<VehicleGroundMapper>();
        if (Manager) Manager.AddGroundMapper(mapper);
        if (vehicleInstance && vehicleInstance.chassis is { } chassis)
            foreach (var part in chassis.ignoredColliders)
                if (part) Physics.IgnoreCollision(part, ground);
        return mapper;
    }

    /// <summary>Rolling resistance, grip, wear and heat from the ground. The grip counts in the next step.</summary>
    void FeelGround(Vehicle vehicle)
    {
        ref readonly var ground = ref vehicle.grounds[ClampedCurrentGroundIndex];
        var totalSlip = MathF.Max(MathF.Abs(HitInfo.ForwardSlip), MathF.Abs(HitInfo.SidewaysSlip));
        var slipPastGrip = MathF.Max(0f, (totalSlip - averageExtremumSlip) / (1f - averageExtremumSlip));

        if (isMotor) wheelCollider!.WheelDampingRate = Utility.Lerp(ground.wheelDampingRate, ground.wheelBurnoutDampingRate, vehicle.burnoutIntensity);

        var useHealth = Settings.useWheelHealth;
        if (useHealth) MultiplyForwardFrictionStiffness(Utility.Lerp(ground.damagedWheelStiffness, 1f, Utility.InverseLerp(RimRadius, Radius, CurrentRadius)));
        MultiplyForwardFrictionStiffness(ground.frictionStiffness);
        MultiplySidewaysFrictionStiffness(ground.frictionStiffness);

        if (useHealth) WearTire(ground.frictionStiffness);
        else if (tireHealth < 1f) TireHealth = 1f;
        HeatTire(ground.frictionStiffness, slipPastGrip);
    }
}
