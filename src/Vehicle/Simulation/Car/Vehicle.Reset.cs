namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Degrees of roll between which a car lies on its side or roof.</summary>
    const float LeastRoll = 75f,
        MostRoll = 285f;

    /// <summary>km/h above which a rolling car may still land on its wheels.</summary>
    const float FastestRollOver = 10f;
    const float BlinksPerSecond = 3f;

    /// <summary>Metres that a wedged car may still have, the km/h below which it stands, and the least throttle of who wants to get away.</summary>
    const float Gap = 1.5f,
        Standing = 3f,
        MeantThrottle = 0.5f;

    [Runtime]
    float resetTimer,
        wedgedSeconds;

    [Runtime]
    Vector3 wedgedAt;

    /// <summary>Seconds left in which the car blinks and passes through others.</summary>
    [Runtime]
    float resetMeshTimer;

    [Runtime]
    bool isBodyVisible = true;

    [Runtime]
    bool isGhost;

    void VehicleReset()
    {
        if (!rigidbody)
            return;
        if (rigidbody.IsKinematic)
            rigidbody.IsKinematic = false; // A reset holds the car for one frame.
        if (!Settings.useReset)
            return;

        if (Inputs.ResetButtonWasPressed || resetter)
        {
            resetter = false;
            ResetVehicle();
        }
        if (trailerInstance && trailerInstance.Joint.ConnectedVehicle is { } towing)
            FollowReset(towing);
        else
            CountPreviewDown();
        Blink();
        if (!trailerInstance && !isDrivenElsewhere)
            GetFree();
    }

    void FollowReset(Vehicle towing)
    {
        if (resetMeshTimer <= 0f && towing.resetMeshTimer > 0f && !Inputs.ResetButtonWasPressed)
            ResetVehicle();
        resetMeshTimer = towing.resetMeshTimer;
        SetGhost(resetMeshTimer > 0f);
    }

    /// <summary>The preview goes on for as long as another car stands in this one.</summary>
    void CountPreviewDown()
    {
        if (resetMeshTimer <= 0f)
            return;
        resetMeshTimer -= Time.Delta;
        if (resetMeshTimer > 0f)
            return;
        resetMeshTimer = IsInsideAnother() ? Settings.resetPreviewTime : 0f;
        SetGhost(resetMeshTimer > 0f);
    }

    bool IsInsideAnother()
    {
        if (!Manager || Manager.ActiveVehicles is not { } others)
            return false;
        foreach (var other in others)
            if (other && other != this && other.WorldBounds.Intersects(WorldBounds))
                return true;
        return false;
    }

    /// <summary>Only this car passes through the others; two others still collide.</summary>
    void SetGhost(bool ghost)
    {
        if (ghost == isGhost)
            return;
        isGhost = ghost;
        var vehicles = 1 << Settings.vehiclesLayer;
        foreach (var part in GetComponentsInChildren<Collider>(includeInactive: true))
            part.ExcludedLayers = ghost ? part.ExcludedLayers | vehicles : part.ExcludedLayers & ~vehicles;
    }

    void Blink() => ShowBody((int)MathF.Round(resetMeshTimer * BlinksPerSecond) % 2 == 0);

    void ShowBody(bool isVisible)
    {
        if (isVisible == isBodyVisible)
            return;
        isBodyVisible = isVisible;
        foreach (var renderer in vehicleRenderers)
            if (renderer)
                renderer.Enabled = isVisible;
    }

    /// <summary>A car that nobody could drive away is put back after a while. One that stands on its wheels only if the player tries in
    /// vain: else it may be parked, or wait for others.</summary>
    void GetFree()
    {
        if (IsWedged())
        {
            wedgedSeconds = 0f;
            ResetVehicle();
            return;
        }
        if (stats.currentSpeed > FastestRollOver)
            return;
        if (Transform.EulerAngles.Z is not (> LeastRoll and < MostRoll) && !IsHanging)
        {
            resetTimer = 0f;
            return;
        }
        resetTimer += Time.Delta;
        if (resetTimer < Settings.resetTimeout)
            return;
        resetTimer = 0f;
        ResetVehicle();
    }

    /// <summary>Between two cars, or a car and a wall, he tries forwards and backwards by turns. Who lets go of the pedals waits.</summary>
    bool IsWedged()
    {
        if (!inRace || mayBeWedged || !Manager || Manager.PlayerVehicle != this)
            return false;
        if (Vector3.Distance(Transform.Position, wedgedAt) > Gap)
            (wedgedAt, wedgedSeconds) = (Transform.Position, 0f);
        if (
            inputs is not { RawFuel: > MeantThrottle, Brake: 0f, Handbrake: 0f }
            || stats is { isEngineRunning: false } or { isNeutral: true }
        )
            wedgedSeconds = MathF.Max(wedgedSeconds - Time.Delta, 0f);
        else if (stats.currentSpeed < Standing)
            wedgedSeconds += Time.Delta;
        return wedgedSeconds > Settings.resetTimeout;
    }

    /// <summary>At an edge, on a wall or on another car: half of its wheels are in the air.</summary>
    bool IsHanging
    {
        get
        {
            var inAir = 0;
            foreach (var wheel in wheels)
                if (wheel.Instance is { IsDestroyed: false, IsGrounded: false })
                    inAir++;
            return wheels.Length > 0 && 2 * inAir >= wheels.Length;
        }
    }

    /// <summary>Puts the car back on its wheels, on the road when the game has told where that is.</summary>
    public void ResetVehicle()
    {
        if (inCheckPoint && nearCPPathRotation != default)
            Transform.SetPositionAndRotation(nearCPPathPosition, nearCPPathRotation);
        else if ((inRace || inStory) && nearPathRotation != default)
            Transform.SetPositionAndRotation(nearPathPosition, nearPathRotation);
        else
        {
            var upright = Rotations.FromEuler(0f, Transform.EulerAngles.Y, 0f);
            Transform.SetPositionAndRotation(Transform.Position + Vector3.UnitY * ChassisBounds.Extents.Y, upright);
        }
        foreach (var wheel in wheels)
        {
            if (!wheel.Instance)
                continue;
            wheel.Instance.RepairWheel();
            wheel.Instance.ResetWheel();
        }

        if (rigidbody)
        {
            rigidbody.Velocity = rigidbody.AngularVelocity = Vector3.Zero;
            rigidbody.IsKinematic = true;
        }
        if (!trailerInstance)
        {
            inputs.ResetInputs(this);
            stats.ResetVehicle(this);
            RequestChangeGear(0, immediate: true);
        }
        else if (trailerInstance.Joint.ConnectedVehicle is { } towing)
            Transform.Position = Transform.Position with { Y = towing.Transform.Position.Y };

        ShowBody(true); // Else those that a blink hides just now would count as hidden for good.
        vehicleRenderers = Array.FindAll(GetComponentsInChildren<MeshRenderer>(), r => r.Enabled);
        resetMeshTimer = Settings.resetPreviewTime;
        SetGhost(resetMeshTimer > 0f);
    }
}
