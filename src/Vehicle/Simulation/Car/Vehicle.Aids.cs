namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// A flying car that spins fast is leveled more slowly. This is 1 divided by the spin, in rad/s, above which the leveling slows down.
    /// </summary>
    const float LevelingSpinFactor = 6.853526f;

    [Runtime]
    float donutIntensity;

    [Runtime]
    float donutDirection;

    /// <summary>Squared grip of the driven wheels on dry ground, as a reference for the donut aid.</summary>
    [Runtime]
    float orgAverageMotorWheelsFrictionStiffnessSqr;

    /// <summary>A car that steers all wheels the same way can't turn on the spot.</summary>
    internal bool CanDonut => steertrain != Train.AWD || Steering.invertRearSteer;

    // ---- Roll ----

    void AntiSwayBars()
    {
        if (stats.isStationary)
            return;
        if (!stats.isGrounded)
        {
            if (Settings.useAirAntiRoll)
                LevelInTheAir();
            return;
        }
        if (stats.leftWheelsCount == 0 || stats.rightWheelsCount == 0)
            return;
        var (front, rear) = (Stability.AntiSwayFront, Stability.AntiSwayRear);
        if (front <= 0f && rear <= 0f)
            return;

        if (!trailerInstance)
            StabilizeFrontAxle(front);
        StabilizeRearAxle(rear);
    }

    void StabilizeFrontAxle(float strength)
    {
        var sliding = Utility.Clamp01(MathF.Abs(stats.averageFrontWheelsSidewaysSlip));
        var left = Droop(
            stats.averageFrontLeftWheelsHitPoint,
            stats.averageFrontLeftWheelsRadius,
            stats.groundedFrontLeftWheelsCount,
            stats.frontLeftWheelsCount,
            FrontSuspension
        );
        var right = Droop(
            stats.averageFrontRightWheelsHitPoint,
            stats.averageFrontRightWheelsRadius,
            stats.groundedFrontRightWheelsCount,
            stats.frontRightWheelsCount,
            FrontSuspension
        );
        StabilizeAxle(
            (left - right) * strength,
            0.5f * strength * sliding,
            stats.groundedFrontLeftWheelsCount > 0,
            stats.groundedFrontRightWheelsCount > 0,
            Vector3.Lerp(LeftWheelsLocalPosition, FrontLeftWheelsLocalPosition, sliding),
            Vector3.Lerp(RightWheelsLocalPosition, FrontRightWheelsLocalPosition, sliding)
        );
    }

    void StabilizeRearAxle(float strength)
    {
        var sliding = Utility.Clamp01(MathF.Abs(stats.averageRearWheelsSidewaysSlip));
        var left = Droop(
            stats.averageRearLeftWheelsHitPoint,
            stats.averageRearLeftWheelsRadius,
            stats.groundedRearLeftWheelsCount,
            stats.rearLeftWheelsCount,
            RearSuspension
        );
        var right = Droop(
            stats.averageRearRightWheelsHitPoint,
            stats.averageRearRightWheelsRadius,
            stats.groundedRearRightWheelsCount,
            stats.rearRightWheelsCount,
            RearSuspension
        );
        StabilizeAxle(
            (left - right) * strength,
            0.5f * strength * sliding,
            stats.groundedRearLeftWheelsCount > 0,
            stats.groundedRearRightWheelsCount > 0,
            RearLeftWheelsLocalPosition,
            RearRightWheelsLocalPosition
        );
    }

    /// <summary>How far the wheels of a corner hang below their position at rest, as a share of the travel; 1 in the air.</summary>
    static float Droop(Vector3 hitPoint, float radius, int grounded, int count, VehicleWheel.SuspensionModule suspension) =>
        grounded == 0 ? 1f : Utility.Clamp01(-(hitPoint.Y + radius) * (count / grounded) / suspension.Travel);

    /// <summary>
    /// Pulls the raised side of an axle down. The other side is lifted only while the axle slides, with at most <paramref name="maxLift"/>.
    /// </summary>
    void StabilizeAxle(float force, float maxLift, bool isLeftGrounded, bool isRightGrounded, Vector3 left, Vector3 right)
    {
        if (force == 0f)
            return;
        var up = Transform.Up;
        if (isLeftGrounded)
            rigidbody!.AddForceAt(up * -MathF.Max(force, -maxLift), Transform.TransformPoint(left));
        if (isRightGrounded)
            rigidbody!.AddForceAt(up * MathF.Min(force, maxLift), Transform.TransformPoint(right));
    }

    /// <summary>Turns a flying car toward its direction of flight, so that it lands on its wheels.</summary>
    void LevelInTheAir()
    {
        var flight = stats.velocity with { Y = 0f };
        if (Utility.Approximately(flight.Length(), 0f))
            return;
        var pitch = MathF.Asin(Math.Clamp(Transform.Forward.Y, -1f, 1f)) * (180f / MathF.PI);
        var spin = Vector3.Abs(stats.angularVelocity);
        var share =
            Settings.airAntiRollIntensity
            * Time.PhysicsStep
            * Utility.InverseLerp(0f, 90f, MathF.Abs(pitch))
            / MathF.Max(LevelingSpinFactor * Utility.Max(spin.X, spin.Y, spin.Z), 1f);
        rigidbody!.MoveRotation(Utility.Lerp(stats.rotation, Rotations.Look(flight), share));
        rigidbody.AngularVelocity = Utility.Lerp(stats.angularVelocity, Vector3.Zero, share);
    }

    // ---- Air ----

    void Aerodynamics()
    {
        var body = rigidbody!;
        var settings = Settings;
        body.LinearDamping = 0f; // Drag is a force here. The chassis' wings add their own drag as damping afterward.
        if (stats.isStationary)
            return;
        if (settings.useDrag)
            body.AddForce(-stats.velocity * (Stability.Drag * Stability.DragScale));

        if (!settings.useDownforce || !settings.useDownforceWhenNotGrounded && !stats.isGrounded)
            return;
        var push = -0.01f * stats.currentSpeed * Transform.Up;
        if (!trailerInstance && (settings.useDownforceWhenNotGrounded || stats.groundedFrontWheelsCount == stats.frontWheelsCount))
            body.AddForceAt(push * Stability.FrontDownforce, FrontWheelsPosition);
        if (settings.useDownforceWhenNotGrounded || stats.groundedRearWheelsCount == stats.rearWheelsCount)
            body.AddForceAt(push * Stability.RearDownforce, RearWheelsPosition);
    }

    // ---- Donuts and drifts ----

    /// <summary>Helps the car to do donuts. More throttle and more steering lock strengthen the effect.</summary>
    void Donuts()
    {
        var handling = Stability.HandlingRate;
        if (!CanDonut || stats.isStationary || !stats.isGrounded || handling == 0f)
            return;
        if (stats.motorWheelsCount == 0 || stats.steerWheelsCount == 0 || orgAverageMotorWheelsFrictionStiffnessSqr == 0f)
            return;

        var wanted = WantedDonut();
        donutIntensity = Utility.Lerp(
            donutIntensity,
            wanted,
            Time.PhysicsStep * (donutIntensity > wanted ? VehicleWheel.DonutFall : VehicleWheel.DonutRise)
        );
        donutIntensity *= 1f - 2f * rigidbody!.CenterOfMass.Y;
        var strength = stats.averageMotorWheelsFrictionStiffnessSqr * donutIntensity * handling / orgAverageMotorWheelsFrictionStiffnessSqr;
        if (strength != 0f)
            Utility.AddTorqueAtPosition(rigidbody, Transform.Up * strength, DonutPivot(), ForceMode.Acceleration);
    }

    float WantedDonut()
    {
        var yawRate = stats.localAngularVelocity.Y;
        var agrees = stats.steerAngle < 0f == yawRate < 0f ? 1f : 0f;
        donutDirection = Utility.Lerp(donutDirection, agrees, Time.PhysicsStep);

        var slowness = 1f - Utility.Clamp01((inputs.Direction < 0 ? -stats.currentSpeed : stats.currentSpeed) / 60f);
        var grip = (float)stats.groundedMotorWheelsCount / stats.motorWheelsCount * stats.groundedSteerWheelsCount / stats.steerWheelsCount;
        var power = stats.wheelPower / MathF.Max(engineAccess.power, stats.rawEnginePower);
        var steering = stats.maximumSteerAngle == 0f ? 0f : stats.steerAngle / stats.maximumSteerAngle;
        var wanted =
            donutDirection
            * grip
            * slowness
            * inputs.RawFuel
            * Utility.Clamp01(stats.averageMotorWheelsSpeed / 60f)
            * steering
            * power
            * (stats.engineRPM / behaviourAccess.peakTorqueRPM)
            / MathF.Max(MathF.Abs(yawRate), 0.1f)
            * stats.motorWheelsCount
            * 0.5f;
        if (drivetrain != Train.AWD)
            return wanted;
        // More torque at the rear means more help. Multiply instead of adding, because an added term would also turn a car that drives
        // straight ahead.
        return wanted
            * (
                (stats.frontWheelsCount == 0 ? 0 : stats.rearWheelsCount / stats.frontWheelsCount)
                + (centerDifferential!.BiasAB - 0.5f) * 2f
            );
    }

    Vector3 DonutPivot()
    {
        var (left, right) = (LeftWheelsPosition, RightWheelsPosition);
        var track = Vector3.Distance(left, right);
        if (steertrain == Train.RWD || drivetrain == Train.RWD && steertrain != Train.AWD)
        {
            left = FrontLeftWheelsPosition;
            right = FrontRightWheelsPosition;
            if (steertrain == Train.RWD && Steering.invertRearSteer)
                (left, right) = (right, left);
        }
        var shake = Utility.RandomInUnitSphere() * 0.1f * track;
        return Utility.Lerp(left, right, (1f + inputs.SteeringWheel) * 0.5f) + Transform.Right * shake.X + Transform.Forward * shake.Y;
    }

    /// <summary>
    /// Helps a car with a low handling rate to drift. Rotates it in the steering direction, and adds forces that depend on the slip of the
    /// rear wheels.
    /// </summary>
    void Drift()
    {
        var driftShare = 1f - Stability.HandlingRate;
        if (!CanDonut || stats.isStationary || !stats.isGrounded || driftShare == 0f)
            return;
        if (stats.motorWheelsCount == 0 || stats.groundedMotorWheelsCount < stats.motorWheelsCount)
            return;

        var body = rigidbody!;
        body.AddLocalTorque(new(0f, driftShare * inputs.SteeringWheel * inputs.Direction, 0f), ForceMode.Acceleration);
        var (forward, sideways) = (stats.averageRearWheelsSmoothForwardSlip, stats.averageRearWheelsSmoothSidewaysSlip);
        var along = sideways * sideways * Utility.Clamp01(10f * forward * forward) * inputs.Direction * 2.3333333f;
        var across = sideways * MathF.Abs(sideways) * inputs.Direction * 0.6666667f;
        body.AddForce(driftShare * (along * Transform.Forward + across * Transform.Right), ForceMode.Acceleration);
    }
}
