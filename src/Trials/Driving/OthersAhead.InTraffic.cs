using System.Numerics;

namespace ZarnTrials;

/// <remarks>
/// In traffic, the driver stays behind others in the lane, and passes only while the lane to the left is free for long enough. On a narrow
/// road, that requires a straight without junctions.
/// </remarks>
sealed partial class OthersAhead
{
    /// <summary>Offset to the left while passing on a wide road, in meters.</summary>
    const float WideRoadOffset = 3.3f;

    /// <summary>Offset to the left while passing in a street, in meters. Smaller, because cars are parked on that side.</summary>
    const float StreetOffset = 2.5f;

    /// <summary>Width of the driver's side of the road, in meters, above which passing doesn't need the oncoming lane.</summary>
    const float WideSideWidth = 7.5f;

    /// <summary>Sideways speed while changing lanes, in m/s.</summary>
    const float LaneChangeSpeed = 2.4f;

    /// <summary>Curvature of the road, in 1/m, above which a bend may hide an oncoming car.</summary>
    const float MaxStraightCurvature = 0.004f;

    /// <summary>Distance to a junction, in meters, within which the driver doesn't pass in the oncoming lane.</summary>
    const float JunctionDistance = 20f;

    /// <summary>How far the driver sees while standing, in meters. At speed, the driver looks farther ahead.</summary>
    const float ViewDistance = 160f;

    /// <summary>Maximum distance for passing in the oncoming lane, in meters.</summary>
    const float MaxPassingDistance = 130f;

    /// <summary>Distance to the passed car, in meters, at which the driver may return to the lane.</summary>
    const float ReturnGap = 10f;

    /// <summary>Distance kept to a standing car, in meters between the centers. Leaves enough room to drive around it.</summary>
    const float StandingGap = 8.5f;

    /// <summary>Time gap kept to a moving car, in seconds.</summary>
    const float TimeGap = 0.9f;

    /// <summary>Planned deceleration, in m/s².</summary>
    const float GentleDeceleration = 2.8f;

    /// <summary>Speed, in m/s, below which another car is probably waiting, too.</summary>
    const float WaitingSpeed = 6f;

    /// <summary>Seconds that the driver waits behind a standing car before passing it.</summary>
    const float PatienceSeconds = 12f;

    /// <summary>Seconds after which the driver no longer counts as waiting, but as stuck.</summary>
    const float MaxWaitSeconds = 20f;

    /// <summary>Minimum speed while driving around a standing car, in m/s.</summary>
    const float DetourSpeed = 4f;

    /// <summary>How far ahead the positions of others are predicted, in seconds.</summary>
    const float LookAheadSeconds = 2.5f;

    float waited;
    bool isPassing;

    /// <summary>True while the driver is held up by others and only has to wait.</summary>
    public bool IsWaiting => !isPassing && MaxSpeed < 1f && waited < MaxWaitSeconds;

    /// <param name="free">Speed that the road allows, in m/s.</param>
    /// <param name="seconds">Time since the previous call.</param>
    public void KeepLane(int index, float speed, float free, float seconds)
    {
        See(index, ViewDistance + 3f * speed);
        Foresee(index, speed);
        var behind = float.MaxValue;
        foreach (var other in seen)
            if (other.Ahead > 0f && other.IsOn(0f))
                behind = MathF.Min(behind, SpeedFollowing(other, speed));
        waited = speed < 1f && behind < 1f ? waited + seconds : 0f;
        var left = line[index].Width > WideSideWidth ? -WideRoadOffset : -StreetOffset;
        isPassing = isPassing ? !IsFreeToReturn(speed) : MayPass(index, speed, MathF.Max(free, DetourSpeed), behind, left);
        var wanted = isPassing ? left : 0f;
        Aside += Math.Clamp(wanted - Aside, -LaneChangeSpeed * seconds, LaneChangeSpeed * seconds);
        MaxSpeed = isPassing ? MathF.Min(SpeedOn(left, speed), MathF.Max(SpeedUntilBeside(index, speed), DetourSpeed)) : behind;
    }

    /// <summary>Returns the maximum speed while the car has begun to pass, but isn't beside the other one yet.</summary>
    float SpeedUntilBeside(int index, float speed)
    {
        var (road, maxSpeed) = (line[index], float.MaxValue);
        var aside = Vector3.Dot(own.Transform.Position - road.Position, road.Right);
        foreach (var other in seen)
            if (other.Ahead > 2f && MathF.Abs(other.Aside - aside) < 2f * HalfCar + 0.2f)
                maxSpeed = MathF.Min(maxSpeed, SpeedBehind(other, speed));
        return maxSpeed;
    }

    /// <summary>
    /// Returns the speed at which to follow another car. If the gap is too small, the driver goes more slowly than that car, to fall back.
    /// </summary>
    static float SpeedFollowing(in Other other, float speed)
    {
        var (along, gap) = (MathF.Max(other.Speed, 0f), UntilMet(other, speed) - StandingGap);
        var wanted = MathF.Max(TimeGap * speed, 0.1f);
        return gap < wanted ? along * MathF.Max(gap, 0f) / wanted : MathF.Sqrt(along * along + 2f * GentleDeceleration * (gap - wanted));
    }

    /// <summary>
    /// Predicts where crossing traffic and pedestrians will get in the way, and adds them as if they already stood there.
    /// </summary>
    void Foresee(int index, float speed)
    {
        const float step = 0.5f;
        const float near = 9f;
        const float across = 0.8f;
        for (var i = seen.Count - 1; i >= 0; i--)
        {
            var other = seen[i];
            if (other.IsOn(0f) || other.Velocity.Length() < 1f || MathF.Abs(other.Speed) > across * other.Velocity.Length())
                continue;
            for (var soon = step; soon <= LookAheadSeconds; soon += step)
            {
                if (Along(index, ViewDistance, other.Place + other.Velocity * soon) is not { } there)
                    break;
                var met = other with { Ahead = there.Ahead, Aside = there.Aside, Speed = 0f };
                if (!met.IsOn(0f) || MathF.Abs(met.Ahead - speed * soon) > near)
                    continue;
                seen.Add(met);
                break;
            }
        }
    }

    bool IsFreeToReturn(float speed)
    {
        foreach (var other in seen)
            if (other.IsOn(0f) && other.Ahead > -ReturnGap && other.Ahead < ReturnGap + MathF.Max(speed - other.Speed, 0f))
                return false;
        return true;
    }

    bool MayPass(int index, float speed, float free, float behind, float left)
    {
        if (behind > free - MinSpeedGain)
            return false;
        Other? first = null;
        foreach (var other in seen)
            if (other.Ahead > 0f && other.IsOn(0f) && !(first?.Ahead < other.Ahead))
                first = other;
        if (first is not { HalfWidth: HalfCar } slow)
            return false;
        var isRolling = slow.Speed > WaitingSpeed && line[index].Width > WideSideWidth;
        if (!isRolling && !(slow.Speed < 1f && waited > PatienceSeconds))
            return false;
        var faster = free - MathF.Max(slow.Speed, 0f);
        if (faster < MinSpeedGain)
            return false;
        var seconds = (slow.Ahead + ReturnGap) / faster;
        var meters = free * seconds;
        if (!IsOpen(index, meters))
            return false;
        foreach (var other in seen)
        {
            if (other.Ahead < -ReturnGap)
                continue;
            var then = other.Ahead + other.Speed * seconds;
            // The passing lane must stay free, and there must be room to return to the driver's own lane.
            if (other.IsOn(left) && (other.Speed < free - MinSpeedGain || other.Ahead < ReturnGap) && then < meters + ReturnGap)
                return false;
            if (other.IsOn(0f) && other.Ahead > slow.Ahead && MathF.Abs(then - meters) < ReturnGap)
                return false;
        }
        return true;
    }

    /// <summary>
    /// Whether the driver can see the oncoming lane for the whole distance, and no street joins the road there. Wide roads are always open,
    /// because passing doesn't need the oncoming lane.
    /// </summary>
    bool IsOpen(int index, float meters)
    {
        for (var i = 0; i * line.SampleLength < meters; i++)
        {
            var road = line[index + i];
            if (road.Width > WideSideWidth)
                continue;
            var (net, at) = (CityPlan.Streets, new Vector2(road.Position.X, road.Position.Z));
            if (
                meters > MaxPassingDistance
                || MathF.Abs(road.Curvature) > MaxStraightCurvature
                || Vector2.Distance(net.Nodes[net.NearestNode(at)], at) < JunctionDistance
            )
                return false;
        }
        return true;
    }
}
