using System.Numerics;

namespace ZarnTrials;

/// <summary>In traffic he stays behind others in his lane, and passes only where nobody comes and the road is straight.</summary>
sealed partial class OthersAhead
{
    /// <summary>Metres to the left of the line by which he passes: in a street others park on that side.</summary>
    const float LeftOnWide = 3.3f,
        LeftInStreet = 2.5f;

    /// <summary>Metres to the right of a road's middle from where on he passes without the others' lane.</summary>
    const float Wide = 7.5f;

    /// <summary>Metres a second at which he changes lanes.</summary>
    const float Sideways = 2.4f;

    /// <summary>1 over the radius of bends behind which somebody may come, and metres round a junction where nobody passes.</summary>
    const float Straight = 0.004f,
        Junction = 20f;

    /// <summary>Metres that he sees, those for which he would pass at most, and those that stay free before who was passed.</summary>
    const float Sees = 160f,
        LongestPass = 130f,
        CutsIn = 10f;

    /// <summary>Metres from middle to middle behind one who stands: enough to get out from there.</summary>
    const float Keeps = 8.5f;

    /// <summary>Seconds behind one who drives, and m/s² on the brakes.</summary>
    const float Follows = 0.9f,
        BrakesEarly = 2.8f;

    /// <summary>Who is slower than so many m/s waits himself. Seconds that one waits for him, and for anybody at all.</summary>
    const float Waits = 6f,
        Patience = 12f,
        LongestWait = 20f;

    /// <summary>m/s at which he gets round one who stands.</summary>
    const float GetsRoundAt = 4f;

    /// <summary>Seconds for which he reckons where others will be.</summary>
    const float Foresight = 2.5f;

    float waited;
    bool isPassing;

    /// <summary>He stands because of others, and it goes on by itself.</summary>
    public bool IsWaiting => !isPassing && Fastest < 1f && waited < LongestWait;

    /// <param name="free">m/s that the road allows.</param>
    /// <param name="seconds">Since he looked last.</param>
    public void KeepLane(int place, float speed, float free, float seconds)
    {
        See(place, Sees + 3f * speed);
        Foresee(place, speed);
        var behind = float.MaxValue;
        foreach (var other in seen)
            if (other.Ahead > 0f && other.IsOn(0f))
                behind = MathF.Min(behind, SpeedFollowing(other, speed));
        waited = speed < 1f && behind < 1f ? waited + seconds : 0f;
        var left = line[place].Width > Wide ? -LeftOnWide : -LeftInStreet;
        isPassing = isPassing ? !IsFreeToReturn(speed) : MayPass(place, speed, MathF.Max(free, GetsRoundAt), behind, left);
        var wanted = isPassing ? left : 0f;
        Aside += Math.Clamp(wanted - Aside, -Sideways * seconds, Sideways * seconds);
        Fastest = isPassing ? MathF.Min(SpeedOn(left, speed), MathF.Max(SpeedUntilBeside(place, speed), GetsRoundAt)) : behind;
    }

    /// <summary>Who has begun to pass is still behind the other one for a while.</summary>
    float SpeedUntilBeside(int place, float speed)
    {
        var (road, fastest) = (line[place], float.MaxValue);
        var aside = Vector3.Dot(own.Transform.Position - road.Position, road.Right);
        foreach (var other in seen)
            if (other.Ahead > 2f && MathF.Abs(other.Aside - aside) < 2f * HalfCar + 0.2f)
                fastest = MathF.Min(fastest, SpeedBehind(other, speed));
        return fastest;
    }

    /// <summary>Who has come too near falls back.</summary>
    static float SpeedFollowing(in Other other, float speed)
    {
        var (along, gap) = (MathF.Max(other.Speed, 0f), UntilMet(other, speed) - Keeps);
        var wanted = MathF.Max(Follows * speed, 0.1f);
        return gap < wanted ? along * MathF.Max(gap, 0f) / wanted : MathF.Sqrt(along * along + 2f * BrakesEarly * (gap - wanted));
    }

    /// <summary>Whoever comes from the side, as if he stood already where their ways meet.</summary>
    void Foresee(int place, float speed)
    {
        const float step = 0.5f,
            near = 9f,
            across = 0.8f;
        for (var i = seen.Count - 1; i >= 0; i--)
        {
            var other = seen[i];
            if (other.IsOn(0f) || other.Velocity.Length() < 1f || MathF.Abs(other.Speed) > across * other.Velocity.Length())
                continue;
            for (var soon = step; soon <= Foresight; soon += step)
            {
                if (Along(place, Sees, other.Place + other.Velocity * soon) is not { } there)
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
            if (other.IsOn(0f) && other.Ahead > -CutsIn && other.Ahead < CutsIn + MathF.Max(speed - other.Speed, 0f))
                return false;
        return true;
    }

    bool MayPass(int place, float speed, float free, float behind, float left)
    {
        if (behind > free - Slower)
            return false;
        Other? first = null;
        foreach (var other in seen)
            if (other.Ahead > 0f && other.IsOn(0f) && !(first?.Ahead < other.Ahead))
                first = other;
        if (first is not { Half: HalfCar } slow)
            return false;
        var isRolling = slow.Speed > Waits && line[place].Width > Wide;
        if (!isRolling && !(slow.Speed < 1f && waited > Patience))
            return false;
        var faster = free - MathF.Max(slow.Speed, 0f);
        if (faster < Slower)
            return false;
        var seconds = (slow.Ahead + CutsIn) / faster;
        var metres = free * seconds;
        if (!IsOpen(place, metres))
            return false;
        foreach (var other in seen)
        {
            if (other.Ahead < -CutsIn)
                continue;
            var then = other.Ahead + other.Speed * seconds;
            // On the other lane nobody may be met, and on his own there must be room to come back to.
            if (other.IsOn(left) && (other.Speed < free - Slower || other.Ahead < CutsIn) && then < metres + CutsIn)
                return false;
            if (other.IsOn(0f) && other.Ahead > slow.Ahead && MathF.Abs(then - metres) < CutsIn)
                return false;
        }
        return true;
    }

    /// <summary>He sees that far, and no street comes in.</summary>
    bool IsOpen(int place, float metres)
    {
        for (var i = 0; i * line.SampleLength < metres; i++)
        {
            var road = line[place + i];
            if (road.Width > Wide)
                continue;
            var (net, at) = (CityPlan.Streets, new Vector2(road.Position.X, road.Position.Z));
            if (metres > LongestPass || MathF.Abs(road.Curvature) > Straight || Vector2.Distance(net.Nodes[net.NodeAt(at)], at) < Junction)
                return false;
        }
        return true;
    }
}
