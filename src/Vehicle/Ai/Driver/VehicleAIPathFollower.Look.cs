namespace Rigwork.AI;

public sealed partial class VehicleAIPathFollower
{
    /// <summary>Seconds of driving that he looks ahead.</summary>
    const float LookAheadSeconds = 0.45f;

    /// <summary>The target goes half the way to its new place in this time.</summary>
    const float TargetHalfSeconds = 0.02f;

    /// <summary>Metres from the path beyond which he looks for his place anew.</summary>
    const float LostDistance = 25f;

    /// <summary>Points of the path from him to what he drives to: fewer than there are in any bend that leads back.</summary>
    const int MostAhead = 60;

    [Runtime]
    int pathCurrentPointIndex,
        pathStartPointIndex;

    /// <summary>The path's point nearest to the car.</summary>
    [Runtime]
    int place;

    [Runtime]
    SpacedPathPoint currentPathPoint;

    [Runtime]
    Vector3 currentPathPointPosition,
        vehiclePivotPoint;

    public int PathCurrentPointIndex => pathCurrentPointIndex;
    public int PathStartPointIndex => pathStartPointIndex;

    /// <summary>Where he is, and what he drives to.</summary>
    public void FindPathPoint()
    {
        if (!path || path.SpacedPointsCount == 0)
            return;
        vehiclePivotPoint = Base!.FrontWheelsPosition;
        place = path.FollowPlace(place, vehiclePivotPoint, LostDistance);

        var sight = LookAhead();
        var index = StartOfLook(sight);
        while (IsClose(index, sight) && Next(index) is var next && next != index && next != place)
            index = next;
        pathCurrentPointIndex = index;
        currentPathPoint = path.GetSpacedPoint(index);

        var target = TargetAt(index) + AgainstCutting(currentPathPoint.Curve);
        // The first one is taken whole: there is nothing to come from.
        var share = currentPathPointPosition == default ? 1f : 1f - MathF.Pow(0.5f, Utility.DeltaTime / TargetHalfSeconds);
        currentPathPointPosition = Utility.Lerp(currentPathPointPosition, target, share);
    }

    /// <summary>The target moves on by a point now and then: what lies before it is looked at only when he is elsewhere.</summary>
    int StartOfLook(float sight)
    {
        var last = pathCurrentPointIndex - Way;
        var ahead = Way * (last - place);
        return ahead > 0 && ahead < MostAhead && last < path!.SpacedPointsCount && IsClose(last, sight) ? last : place;
    }

    float LookAhead()
    {
        var settings = Settings;
        if (!settings.useDynamicAIPathPointDistance)
            return settings.AIPathPointDistance;
        var range = settings.AIPathPointDistanceInterval;
        return Utility.Limit(Base!.Stats.currentSpeed / 3.6f * LookAheadSeconds, range.min, range.max);
    }

    bool IsClose(int index, float sight)
    {
        var point = path!.GetSpacedPoint(index).Curve;
        return Way * Vector3.Dot(point.forward, TargetAt(index) - vehiclePivotPoint) <= sight;
    }

    /// <summary>Who steers straight at a point of a bend comes there on its inside: he looks as much further out.</summary>
    Vector3 AgainstCutting(in CurvePoint target)
    {
        var way = Vector3.Distance(path!.SpacedPoints[place].Curve.position, target.position);
        return TurnTo(target) * MathF.Max(way / 2f - Base!.WheelBase, 0f) * target.right; // which points to the left
    }

    /// <summary>Sine of the path's turn from where he is, positive to the right.</summary>
    float TurnTo(in CurvePoint target) => -Vector3.Dot(path!.SpacedPoints[place].Curve.right, target.forward);

    /// <summary>Near the line he wants to drive on he stays where he is.</summary>
    Vector3 TargetAt(int index)
    {
        index = VehicleAIPath.LoopIndex(index, path!.SpacedPointsCount);
        var point = path.SpacedPoints[index].Curve;
        var beside = course - path.AcrossAt(index);
        var aside = -beside * point.right; // which points to the left
        // Who has others around him, or has to keep a place beside the line, is exact about it.
        var slack = detour == 0f ? pathWidthMultiplier * ease * Utility.Clamp01(1f - MathF.Abs(beside)) : 0f;
        return point.ClosestPoint(vehiclePivotPoint - aside, slack) + aside;
    }

    /// <summary>The end of an open path is its own next point.</summary>
    int Next(int index) =>
        (Way > 0 ? path!.GetNextSpacedPointIndex(index, out var next) : path!.GetPreviousSpacedPointIndex(index, out next)) ? next : index;
}
