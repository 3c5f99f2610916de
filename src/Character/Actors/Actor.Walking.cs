using System.Numerics;

namespace ZarnCharacter;

/// <summary>Finds his way to a point and round others who cross it.</summary>
public sealed partial class Actor
{
    const float ReachedDistance = 0.3f,
        CornerDistance = 0.35f;

    /// <summary>Seconds between two looks at who is near, and of one step aside.</summary>
    const float NearbyInterval = 0.25f,
        AvoidSeconds = 0.5f;

    /// <summary>Metres that a step aside needs.</summary>
    const float AvoidRoom = 1.2f;

    /// <summary>Seconds ahead within which two ways count as crossing.</summary>
    const float Foresight = 1.5f;

    [Runtime]
    readonly NavigationPath path = new(),
        tempPath = new();

    [Runtime]
    readonly BaseActor?[] nearbyActors = new BaseActor?[16];

    [Runtime]
    bool hasMoveTarget,
        isAvoidingMover;

    [Runtime]
    Vector3 moveTarget,
        moveDirection,
        avoidDirection;

    [Runtime]
    float moveSpeed,
        movePathLength,
        avoidingTimer,
        nearbyActorTime;

    [Runtime]
    int currentPathIndex;

    /// <summary>On the ground, of length 1 while he walks to a target.</summary>
    public Vector3 MoveDirection => moveDirection;

    /// <summary>Where he is going, or where he stands.</summary>
    public Vector3 MoveTarget => hasMoveTarget ? moveTarget : Transform.Position;

    /// <summary>Metres, when the way was found.</summary>
    public float MovePathLength => hasMoveTarget ? movePathLength : 0f;

    public bool IsOnHisWay => hasMoveTarget;

    /// <summary>The way leads to the goal, not only nearer to it.</summary>
    public bool IsWayComplete => hasMoveTarget && path.IsComplete;

    public bool CanMoveTo(Vector3 position) => AIUtil.Path(Transform.Position, position, tempPath);

    /// <summary>As before, and the way never passes this near to a place.</summary>
    public bool CanMoveToAvoiding(Vector3 position, Vector3 avoid, float distance)
    {
        if (!CanMoveTo(position))
            return false;
        var corners = tempPath.Corners;
        for (var i = 1; i < corners.Count; i++)
            if (Vector3.Distance(Util.FindClosestToPath(corners[i - 1], corners[i], avoid), avoid) < distance)
                return false;
        return true;
    }

    /// <summary>Walks there until he arrives or is sent elsewhere.</summary>
    /// <param name="speed">0.5 walks, 1 runs, 2 sprints.</param>
    public void InputMoveTo(Vector3 position, float speed)
    {
        moveSpeed = speed;
        if (Vector3.Distance(position, Transform.Position) <= ReachedDistance)
        {
            InputStopMoving();
            return;
        }
        var isNew = !hasMoveTarget || Vector3.Distance(position, moveTarget) > ReachedDistance;
        (hasMoveTarget, moveTarget) = (true, position);
        if (!isNew)
            return;
        AIUtil.Path(Transform.Position, position, path);
        (currentPathIndex, movePathLength) = (1, path.Length);
        UpdatePotentialFutureCover(position, isForced: true);
    }

    public void InputStopMoving()
    {
        if (!hasMoveTarget)
            return;
        (hasMoveTarget, isAvoidingMover, moveDirection) = (false, false, default);
        ForgetFutureCover();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (hasMoveTarget && motor && IsAlive)
            Walk();
    }

    void Walk()
    {
        while (currentPathIndex < path.Corners.Count && IsNear(path.Corners[currentPathIndex]))
            currentPathIndex++;
        if (currentPathIndex >= path.Corners.Count)
        {
            InputStopMoving();
            return;
        }
        moveDirection = Vector3.Normalize((path.Corners[currentPathIndex] - Transform.Position) with { Y = 0f });
        if (AvoidOtherActors)
            AvoidOthers();
        motor!.InputMovement(new(isAvoidingMover ? avoidDirection : moveDirection, moveSpeed));
    }

    bool IsNear(Vector3 corner)
    {
        var way = corner - Transform.Position;
        return way.X * way.X + way.Z * way.Z < CornerDistance * CornerDistance;
    }

    void AvoidOthers()
    {
        avoidingTimer -= Time.Delta;
        if (avoidingTimer <= 0f)
            isAvoidingMover = false;
        nearbyActorTime -= Time.Delta;
        if (isAvoidingMover || nearbyActorTime > 0f)
            return;
        nearbyActorTime = NearbyInterval;
        var count = AIUtil.FindNearby(Transform.Position, ObstructionRadius * 2f, this, nearbyActors);
        for (var i = 0; i < count; i++)
        {
            var other = nearbyActors[i]!;
            if (!IsOnCollisionCourse(other))
                continue;
            // Both step to their own right where there is room.
            var right = new Vector3(moveDirection.Z, 0f, -moveDirection.X);
            if (!TryStepAside(right))
                TryStepAside(-right);
            return;
        }
    }

    bool IsOnCollisionCourse(BaseActor other)
    {
        var away = (other.Transform.Position - Transform.Position) with { Y = 0f };
        if (Vector3.Dot(away, moveDirection) <= 0f)
            return false;
        var nearing = ((Body ? Body.Velocity : default) - (other.Body ? other.Body.Velocity : default)) with { Y = 0f };
        if (nearing.LengthSquared() < 0.01f)
            nearing = moveDirection;
        var seconds = Math.Clamp(Vector3.Dot(away, nearing) / nearing.LengthSquared(), 0f, Foresight);
        return (away - nearing * seconds).Length() < ObstructionRadius / 2f;
    }

    bool TryStepAside(Vector3 side)
    {
        var way = Vector3.Normalize(moveDirection + side);
        if (AIUtil.IsNavigationBlocked(Transform.Position, Transform.Position + way * AvoidRoom))
            return false;
        (isAvoidingMover, avoidDirection, avoidingTimer) = (true, way, AvoidSeconds);
        return true;
    }
}
