namespace Rigwork.AI;

public sealed partial class VehicleAIPathFollower
{
    /// <summary>Seconds that an assistant follows the road backwards when his player has turned round.</summary>
    const float InverseSeconds = 1f;

    [Runtime]
    bool onceInverse;

    /// <summary>On the left, the middle and the right lane.</summary>
    [Runtime]
    int leftPlace,
        middlePlace,
        rightPlace;

    /// <summary>Who has three lanes follows the nearest one; the next frame takes it up.</summary>
    void FindClosestPath()
    {
        if (!pathLeft || !pathMiddle || !pathRight)
            return;
        var position = Transform.Position;
        var (left, middle, right) = (
            DistanceTo(pathLeft, ref leftPlace),
            DistanceTo(pathMiddle, ref middlePlace),
            DistanceTo(pathRight, ref rightPlace)
        );
        path =
            left <= middle && left <= right ? pathLeft
            : middle <= right ? pathMiddle
            : pathRight;

        float DistanceTo(VehicleAIPath lane, ref int lanePlace)
        {
            if (lane.SpacedPointsCount == 0)
                return float.PositiveInfinity;
            lanePlace = lane.FollowPlace(lanePlace, position, LostDistance);
            return Vector3.DistanceSquared(lane.SpacedPoints[lanePlace].Curve.position, position);
        }
    }

    /// <summary>The player decides which way he drives: his assistant doesn't insist.</summary>
    void FollowPlayerBack()
    {
        if (!Base!.assistant || onceInverse)
            return;
        var way = Utility.Direction(Transform.Position, currentPathPoint.Curve.position);
        if (Vector3.Dot(way, Transform.Forward) >= 0f)
            return;
        (followDirection, onceInverse) = (FollowDirection.Inverse, true);
        CallLater(nameof(WaitInverse), InverseSeconds);
    }

    void WaitInverse() => (followDirection, onceInverse) = (FollowDirection.Default, false);
}
