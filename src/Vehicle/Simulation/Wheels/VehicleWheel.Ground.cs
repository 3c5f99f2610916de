namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>1 for the ground that the wheel touched last, 0 for all others.</summary>
    [Runtime]
    internal float[] groundsStrengths = [];

    /// <summary>Identifies the ground by the collider that the wheel touches.</summary>
    public void RefreshGround()
    {
        // The previous collider may have been destroyed along with its scenery.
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
        // Only a terrain has several grounds. For any other collider, the ground is already known.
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

    /// <summary>Extra drag of a bare rim, as a share of its load.</summary>
    const float RimDrag = 0.3f;

    /// <summary>Extra drag of a bare rim per m/s of speed, as a share of its load.</summary>
    const float RimDragAtSpeed = 0.02f;

    /// <summary>Slows the car down on loose ground or on a bare rim. This force isn't limited by the tire's grip.</summary>
    void ApplyGroundDrag(Vehicle vehicle, in VehicleGroundMapper.GroundAccess ground)
    {
        var isBare = tireHealth <= 0f && Settings is { useDamage: true, useWheelHealth: true };
        var (drag, dragAtSpeed) = isBare ? (ground.drag + RimDrag, ground.dragAtSpeed + RimDragAtSpeed) : (ground.drag, ground.dragAtSpeed);
        if (!IsGrounded || drag + dragAtSpeed == 0f)
            return;
        var velocity = vehicle.rigidbody!.VelocityAt(HitInfo.Point);
        velocity -= HitInfo.Normal * Vector3.Dot(velocity, HitInfo.Normal);
        var speed = velocity.Length();
        if (speed < 0.1f)
            return;
        var force = HitInfo.Force * (drag * MathF.Min(speed, 1f) + dragAtSpeed * speed);
        vehicle.rigidbody.AddForceAt(velocity * (-force / speed), HitInfo.Point);
    }

    /// <summary>Applies the ground's rolling resistance, grip, wear and heat. The grip takes effect in the next step.</summary>
    void ApplyGround(Vehicle vehicle)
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

        ApplyGroundDrag(vehicle, ground);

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
