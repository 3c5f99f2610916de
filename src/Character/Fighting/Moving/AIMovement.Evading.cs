using System.Numerics;

namespace ZarnCharacter;

/// <summary>Ways that lead to no point.</summary>
public sealed partial class AIMovement
{
    /// <summary>Metres that must be free ahead.</summary>
    const float FreeWay = 1.6f;

    /// <summary>Metres that a place to run to may be moved, and that he keeps from the danger on his way.</summary>
    const float Strays = 1f,
        Passes = 2f;

    /// <summary>Metres of one run, the best first.</summary>
    static readonly float[] escapes = [7f, 3.5f];

    /// <summary>Share of the ring round somebody by which he strays in or out.</summary>
    const float Spiral = 0.25f;
    const float NearestCircle = 5f;

    /// <summary>Degrees off the straight way back, the best first.</summary>
    static readonly float[] evasions = [0f, 35f, -35f, 70f, -70f, 100f, -100f];

    [Runtime]
    float circleTimer;

    [Runtime]
    int circleSide = 1;

    /// <summary>Walkable ground ends a little before walls: who stands at one counts from its edge.</summary>
    bool IsFree(Vector3 way)
    {
        var from = AIUtil.GetClosestStandablePosition(Transform.Position);
        return !AIUtil.IsNavigationBlocked(from, from + way * FreeWay);
    }

    /// <summary>A place that is farther away, on a way that doesn't lead past the danger.</summary>
    bool FindWayFrom()
    {
        var here = Transform.Position;
        var away = (here - target) with { Y = 0f };
        var angle = away.LengthSquared() > 0.01f ? Util.HorizontalAngle(away) : Between(0f, 360f);
        foreach (var distance in escapes)
        foreach (var evasion in evasions)
        {
            var place = here + Util.HorizontalVector(angle + evasion) * distance;
            if (
                !Navigation.FindNearest(place, Strays, out place)
                || Vector3.Distance(place, target) < away.Length() + distance / 2f
                || !Figure.CanMoveToAvoiding(place, target, MathF.Min(away.Length(), Passes) * 0.7f)
            )
                continue;
            Figure.InputMoveTo(place, speed);
            return true;
        }
        return false;
    }

    void MoveFrom()
    {
        if (Figure.IsOnHisWay || FindWayFrom())
            return;
        ToStopMoving();
        Message("OnMoveFromFail");
    }

    void Circle()
    {
        if ((circleTimer += Time.Delta) > CircleDelay)
            (circleTimer, circleSide) = (0f, -circleSide);
        if (TryCircle())
            return;
        (circleTimer, circleSide) = (0f, -circleSide);
        if (TryCircle())
            return;
        ToStopMoving();
        Message("OnCircleFail");
    }

    bool TryCircle()
    {
        var away = (Transform.Position - target) with { Y = 0f };
        var distance = away.Length();
        if (distance < 0.1f)
            return false;
        away /= distance;
        var around = new Vector3(away.Z, 0f, -away.X) * circleSide;
        direction = Vector3.Normalize(around + away * (distance < NearestCircle ? Spiral : -Spiral));
        return IsFree(direction);
    }
}
