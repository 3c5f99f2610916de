namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>1 for the ground under the wheel, 0 for the others.</summary>
    [Runtime]
    internal float[] groundsStrengths = [];

    /// <summary>Learns from the touched collider which ground it is.</summary>
    public void RefreshGround()
    {
        // What it stood on a step ago may have gone with its place.
        if (!IsGrounded || !HitInfo.Collider)
        {
            GroundCollider = null;
            GroundMapper = null;
            IsOffRoading = false;
            CurrentGroundIndex = CurrentGroundMapIndex = -1;
            ClampedCurrentGroundIndex = ClampedCurrentGroundMapIndex = 0;
            return;
        }
        if (!ReferenceEquals(HitInfo.Collider, GroundCollider) || !GroundMapper)
        {
            GroundCollider = HitInfo.Collider;
            GroundMapper = GroundCollider.GetComponent<VehicleGroundMapper>() is { } mapper ? mapper : AddMapper(GroundCollider);
        }
        // All there is to know of any other collider is known since the wheel came onto it.
        else if (GroundMapper.Type != VehicleGroundMapper.GroundType.Terrain)
            return;

        CurrentGroundMapIndex = GroundMapper.MapIndexAt(HitInfo.Point);
        ClampedCurrentGroundMapIndex = Math.Max(CurrentGroundMapIndex, 0);
        CurrentGroundIndex = CurrentGroundMapIndex < 0 ? -1 : GroundMapper.Map[CurrentGroundMapIndex].index;
        ClampedCurrentGroundIndex = Math.Max(CurrentGroundIndex, 0);
        Array.Clear(groundsStrengths);
        if (CurrentGroundIndex >= 0 && CurrentGroundIndex < groundsStrengths.Length)
            groundsStrengths[CurrentGroundIndex] = 1f;
        IsOffRoading = Settings.grounds[ClampedCurrentGroundIndex].isOffRoad;
    }

    VehicleGroundMapper AddMapper(Collider ground)
    {
        var mapper = ground.SceneObject.AddComponent<VehicleGroundMapper>();
        if (Manager)
            Manager.AddGroundMapper(mapper);
        if (vehicleInstance && vehicleInstance.chassis is { } chassis)
            foreach (var part in chassis.ignoredColliders)
                if (part)
                    Physics.IgnoreCollision(part, ground);
        return mapper;
    }

    /// <summary>What a bare rim adds to the ground's drag: share of its load, and more with each m/s.</summary>
    const float RimDrag = 0.3f,
        RimDragAtSpeed = 0.02f;

    /// <summary>Loose ground holds the car back by itself, not only as far as the tyre grips; and so does a rim without tyre.</summary>
    void Plough(Vehicle vehicle, in VehicleGroundMapper.GroundAccess ground)
    {
        var isBare = tireHealth <= 0f && Settings is { useDamage: true, useWheelHealth: true };
        var (drag, dragAtSpeed) = isBare ? (ground.drag + RimDrag, ground.dragAtSpeed + RimDragAtSpeed) : (ground.drag, ground.dragAtSpeed);
        if (!IsGrounded || drag + dragAtSpeed == 0f)
            return;
        var way = vehicle.rigidbody!.VelocityAt(HitInfo.Point);
        way -= HitInfo.Normal * Vector3.Dot(way, HitInfo.Normal);
        var speed = way.Length();
        if (speed < 0.1f)
            return;
        var force = HitInfo.Force * (drag * MathF.Min(speed, 1f) + dragAtSpeed * speed);
        vehicle.rigidbody.AddForceAt(way * (-force / speed), HitInfo.Point);
    }

    /// <summary>Rolling resistance, grip, wear and heat from the ground. The grip counts in the next step.</summary>
    void FeelGround(Vehicle vehicle)
    {
        ref readonly var ground = ref vehicle.grounds[ClampedCurrentGroundIndex];
        totalSlip = MathF.Max(MathF.Abs(HitInfo.ForwardSlip), MathF.Abs(HitInfo.SidewaysSlip));
        totalSlipFactor = MathF.Max(0f, (totalSlip - averageExtremumSlip) / (1f - averageExtremumSlip));

        if (isMotor)
            wheelCollider!.WheelDampingRate = Utility.Lerp(
                ground.wheelDampingRate,
                ground.wheelBurnoutDampingRate,
                vehicle.burnoutIntensity
            );

        Plough(vehicle, ground);

        var useHealth = Settings.useWheelHealth;
        if (useHealth)
            MultiplyForwardFrictionStiffness(
                Utility.Lerp(ground.damagedWheelStiffness, 1f, Utility.InverseLerp(RimRadius, Radius, CurrentRadius))
            );
        MultiplyForwardFrictionStiffness(ground.frictionStiffness);
        MultiplySidewaysFrictionStiffness(ground.frictionStiffness);

        if (useHealth)
            WearTire(ground.frictionStiffness);
        else if (tireHealth < 1f)
            TireHealth = 1f;
        HeatTire(ground.frictionStiffness);
    }
}
