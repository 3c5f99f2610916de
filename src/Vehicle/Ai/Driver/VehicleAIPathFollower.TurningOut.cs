namespace Rigwork.AI;

/// <remarks>
/// Round what stands right before him he steers with the wheels at their stop. Where even that isn't enough he backs up first, by
/// no more than he needs: with the wheels turned the other way, the car then points past it already.
/// </remarks>
public sealed partial class VehicleAIPathFollower
{
    /// <summary>Seconds that he waits for who stands right before him.</summary>
    const float PoliteSeconds = 0.6f;

    /// <summary>Metres more than he needs, when he goes forward again.</summary>
    const float SpareRoom = 0.8f,
        StartingRoom = 0.3f;

    /// <summary>Metres from his bumper to who stands behind him.</summary>
    const float LeastBehind = 0.8f;
    const float LongestBackingSeconds = 3f;

    /// <summary>m/s.</summary>
    const float BackingVelocity = 3.5f;

    /// <summary>km/h that driven wheels may turn too fast.</summary>
    const float MostWheelSpin = 10f;

    /// <summary>Metres to what he passes within which he steers back more gently.</summary>
    const float FlankGap = 0.5f;

    /// <summary>Metres to spare from which on he turns the wheels further than his way asks for.</summary>
    const float AmpleRoom = 1.5f;

    /// <summary>Metres to spare from which on he minds it at all: more than a grid leaves, where all others start with him.</summary>
    const float NearRoom = 6f;

    /// <summary>Metres that are missing before him to turn out; less than 0 where there is room.</summary>
    [Runtime]
    float missingRoom;

    /// <summary>-1 to 1: how far round to the right he has to steer for that.</summary>
    [Runtime]
    float turningOut;

    /// <summary>Share of the steering towards what he has beside him now, and which side that is.</summary>
    [Runtime]
    float steeringBack = 1f,
        besideSide;

    [Runtime]
    float blockedSeconds;

    [Runtime]
    bool isBackingUp,
        isBlockedBehind;

    bool IsTurningOut => missingRoom > -NearRoom;

    /// <summary>Who stands begins only where he will get round in one go.</summary>
    bool IsShortOfRoom => missingRoom > (Base!.Stats.currentSpeed < 1f ? -StartingRoom : 0f);

    void ForgetBlocks() => (missingRoom, turningOut, steeringBack, isBlockedBehind) = (float.NegativeInfinity, 0f, 1f, false);

    /// <summary>All in the frame of his own car, whatever way the road goes.</summary>
    void MindStanding(RoadUser other)
    {
        var car = Base!;
        // On the side where he means to pass; right of the road is left of who drives the other way.
        var side = Way * MathF.Sign(wantedCourse - other.Across);
        var (body, frontAxle) = (car.Bounds, car.FrontWheelsLocalPosition.Z);
        var (half, nose, rearAxle) = (body.Extents.X, body.Centre.Z + body.Extents.Z, frontAxle - car.WheelBase);
        // At full lock the outer corner of the bumper goes round a point on the line of the rear axle.
        var radius = car.WheelBase / MathF.Tan(car.Stats.maximumSteerAngle * (MathF.PI / 180f));
        var reach = new Vector2(radius + half, nose - rearAxle).Length() + TightGap;

        var (missing, isInWay) = (float.NegativeInfinity, false);
        for (var i = 0; i < 4; i++)
        {
            var corner = Transform.InverseTransformPoint(other.Corner(i));
            var aside = radius - side * corner.X;
            var air = aside - radius - half;
            if (corner.Z > nose)
                isInWay |= air < TightGap / 2f;
            else if (corner.Z > rearAxle)
            {
                isInWay |= air < 0f;
                steeringBack = MathF.Min(steeringBack, Utility.Clamp01(air / FlankGap));
                besideSide = -side;
            }
            if (MathF.Abs(aside) < reach)
                missing = MathF.Max(missing, MathF.Sqrt(reach * reach - aside * aside) - (corner.Z - rearAxle));
        }
        if (!isInWay)
            return;
        missingRoom = MathF.Max(missingRoom, missing);
        turningOut = side * MathF.Max(MathF.Abs(turningOut), Utility.InverseLerp(-AmpleRoom, -StartingRoom, missing));
    }

    /// <summary>The share of the throttle that he uses: spinning wheels would hold him neither forwards nor aside.</summary>
    float GentleShare(bool isReversing, float velocity)
    {
        if (!isReversing && !IsTurningOut)
            return 1f;
        ref readonly var stats = ref Base!.Stats;
        var share = Utility.Clamp01(1f - (stats.averageMotorWheelsSpeedAbs - stats.currentSpeed) / MostWheelSpin);
        return isBackingUp && isReversing ? share * Utility.Clamp01(BackingVelocity - velocity) : share;
    }

    /// <summary>True while he decides about the gears.</summary>
    bool BackUp(Vehicle car, int direction)
    {
        if (direction >= 0)
        {
            isBackingUp = false;
            var isBlocked = IsShortOfRoom && reactionSeconds <= 0f && car.Stats.currentSpeed < Standing;
            blockedSeconds = isBlocked ? blockedSeconds + Utility.DeltaTime : 0f;
            if (blockedSeconds < PoliteSeconds || isBlockedBehind)
                return false;
            (isBackingUp, blockedSeconds, vehicleReverseTimer, vehicleReversingTimer) = (true, 0f, 0f, 0f);
            car.RequestGearShiftToReverse();
            return true;
        }
        if (!isBackingUp)
            return false;
        if (missingRoom > -SpareRoom && !isBlockedBehind && vehicleReversingTimer < LongestBackingSeconds)
            return true;
        car.RequestGearShiftToForward();
        (vehicleReversingTimer, vehicleReverseTimer) = (0f, 0f);
        return true;
    }
}
