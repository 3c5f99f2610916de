using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Choosing the next place, and deciding whether it has been seen.</remarks>
public sealed partial class AISearchState
{
    const float NearFront = 1.5f;
    const float NearBehind = 0.5f;
    const float SameHeight = 1.5f;

    /// <summary>
    /// Finds the best place to search next. Neighbors along the same cover come first, then the nearest place. A place ahead counts as up
    /// to twice as far away as one behind.
    /// </summary>
    public bool findBestPoint(BaseActor actor, SearchBlock from, out int index, out float value)
    {
        index = -1;
        value = 0f;
        Vector3 ahead;
        if (hasSearchDirection)
            ahead = searchDirection;
        else
            ahead = actor is Actor withHead ? withHead.HeadDirection : actor.Transform.Forward;
        for (var i = 0; i < from.Count; i++)
        {
            var position = from.Get(i).Position;
            var distance = Vector3.Distance(position, searchPosition);
            var isNeighbor =
                hasPreviousPoint
                && points.Points[previousPointIndex] is var before
                && (before.Left == from.Indices[i] || before.Right == from.Indices[i]);
            // Neighbors have negative scores, the nearest one closest to 0.
            var score = isNeighbor
                ? -MathF.Max(distance, 1e-3f)
                : distance * (1.5f - 0.5f * Vector3.Dot(Unit(searchPosition - position), Unit(ahead)));
            var isBetter = index < 0 || (score < 0f ? value >= 0f || score > value : value >= 0f && score < value);
            if (isBetter)
            {
                index = i;
                value = score;
            }
        }
        return index >= 0;
    }

    static Vector3 Unit(Vector3 vector) => vector.LengthSquared() < 1e-6f ? default : Vector3.Normalize(vector);

    static bool IsOnNormalSide(BaseActor actor, in SearchPoint searchPoint) =>
        !searchPoint.HasNormal || Vector3.Dot(actor.Transform.Position - searchPoint.Position, searchPoint.Normal) >= 0f;

    /// <summary>Distance from which a place can be inspected, in meters.</summary>
    public float investigationDistance(BaseActor actor, SearchPoint searchPoint) =>
        MathF.Max(
            MathF.Min(searchPoint.Visibility > 0f ? searchPoint.Visibility : VerifyDistance, VerifyDistance),
            IsOnNormalSide(actor, searchPoint) ? NearFront : NearBehind
        );

    public bool canBeInvestigated(BaseActor actor, SearchPoint searchPoint, float verifyDistance, float verifyHeight, float fieldOfView)
    {
        var near = IsOnNormalSide(actor, searchPoint) ? NearFront : NearBehind;
        var distance = Vector3.Distance(actor.Transform.Position, searchPoint.Position);
        if (searchPoint.RequiresReaching && distance > SamePoint)
            return false;
        if (distance <= near)
            return true;
        var reach = MathF.Max(MathF.Min(searchPoint.Visibility > 0f ? searchPoint.Visibility : VerifyDistance, verifyDistance), near);
        return AIUtil.IsInSight(actor, searchPoint.Position + new Vector3(0f, verifyHeight, 0f), reach, fieldOfView);
    }

    /// <summary>Marks places seen in passing as investigated. The character doesn't need to go there.</summary>
    public void glimpse(BaseActor actor, SearchBlock at, float verifyDistance, float verifyHeight, float fieldOfView)
    {
        for (var i = at.Count - 1; i >= 0; i--)
        {
            var searchPoint = at.Get(i);
            if (
                hasPoint && Vector3.Distance(searchPoint.Position, point.Position) <= SamePoint
                || !canBeInvestigated(actor, searchPoint, verifyDistance, verifyHeight, fieldOfView)
            )
                continue;
            investigated.Add(new(searchPoint.Position, Time.Now));
            at.Investigate(i);
        }
    }

    public void setPoint(int index, float walkDistance)
    {
        pointIndex = index;
        point = points.Points[index];
        hasPoint = true;
        previousPointIndex = index;
        hasPreviousPoint = true;
        searchDirection = Unit(point.Position - Transform.Position);
        searchPosition = point.Position;
        hasSearchDirection = true;
        hasApproached = !shouldApproach(point);
        lookAtPointTimer = secondsToPoint = 0f;
        shouldRunNow.Reset(Vector3.Distance(Transform.Position, point.Position) > walkDistance);
    }

    public bool shouldApproach(SearchPoint searchPoint) =>
        searchPoint.HasNormal
        && Vector3.Dot(Transform.Position - searchPoint.Position, searchPoint.Normal) >= 0f
        && Vector3.Distance(Transform.Position, searchPoint.ApproachPosition) > 0.3f;
}
