using System.Numerics;

namespace ZarnCharacter;

/// <summary>Legs: to a point, into a direction, away from something, round somebody.</summary>
public sealed partial class AIMovement : AIBase
{
    const float Walk = 0.5f,
        Run = 1f,
        Sprint = 2f;

    /// <summary>A turn beyond this cosine is told.</summary>
    const float SameDirection = 0.95f;

    /// <summary>Metres to a goal at which he has arrived.</summary>
    const float SameTarget = 0.3f;

    enum Mode
    {
        none,
        to,
        inDirection,
        from,
        circle,
    }

    /// <summary>Metres to a thing that he sprints from at which he rolls first.</summary>
    public float RollTriggerDistance = 2f;

    /// <summary>Seconds of circling one way round.</summary>
    public float CircleDelay = 2f;

    /// <summary>Others are passed at this distance, metres.</summary>
    public float ObstructionRadius = 1.5f;

    [Runtime]
    Mode mode;

    [Runtime]
    Vector3 target,
        direction,
        toldDirection;

    [Runtime]
    float speed = 1f;

    [Runtime]
    bool isCrouching,
        wasMoving;

    protected override void OnStart() => Figure.ObstructionRadius = ObstructionRadius;

    // ---- Commands ----

    public void ToCrouch() => isCrouching = true;

    public void ToStopCrouching() => isCrouching = false;

    public void ToWalkTo(Vector3 point) => GoTo(point, Walk);

    public void ToRunTo(Vector3 point) => GoTo(point, Run);

    public void ToSprintTo(Vector3 point) => GoTo(point, Sprint);

    public void ToWalkInDirection(Vector3 way) => Go(Mode.inDirection, way, Walk);

    public void ToRunInDirection(Vector3 way) => Go(Mode.inDirection, way, Run);

    public void ToSprintInDirection(Vector3 way) => Go(Mode.inDirection, way, Sprint);

    public void ToWalkFrom(Vector3 point) => GoFrom(point, Walk);

    public void ToRunFrom(Vector3 point) => GoFrom(point, Run);

    public void ToSprintFrom(Vector3 point)
    {
        GoFrom(point, Sprint);
        if (mode == Mode.from && Vector3.Distance(point, Transform.Position) < RollTriggerDistance)
            Figure.InputRoll(Util.HorizontalAngle(Figure.MoveTarget - Transform.Position));
    }

    public void ToKeepSprintingFrom(Vector3 point)
    {
        if (mode == Mode.from)
            (target, speed) = (point, Sprint);
        else
            GoFrom(point, Sprint);
    }

    public void ToCircle(Vector3 point)
    {
        if (mode != Mode.circle)
            (circleSide, circleTimer) = (Game.Random.Next(2) * 2 - 1, 0f);
        Figure.InputStopMoving();
        (mode, target, speed) = (Mode.circle, point, Walk);
    }

    public void ToStopMoving()
    {
        mode = Mode.none;
        Figure.InputStopMoving();
    }

    public void OnThreatPosition(Vector3 position)
    {
        if (mode is Mode.circle)
            target = position;
    }

    void GoTo(Vector3 point, float pace)
    {
        if (mode != Mode.to || Vector3.Distance(point, target) > SameTarget)
            BeginProgress();
        (mode, target, speed) = (Mode.to, point, pace);
        Figure.InputMoveTo(point, pace);
        if (Figure.IsOnHisWay && !Figure.IsWayComplete)
            GiveUp();
    }

    void GiveUp()
    {
        ToStopMoving();
        Message("OnPositionUnreachable", target);
    }

    void Go(Mode next, Vector3 way, float pace)
    {
        if (Figure.IsOnHisWay)
            Figure.InputStopMoving();
        if (mode != next)
            BeginProgress();
        (mode, direction, speed) = (next, way, pace);
    }

    void GoFrom(Vector3 point, float pace)
    {
        Figure.InputStopMoving();
        (mode, target, speed) = (Mode.from, point, pace);
        if (FindWayFrom())
            return;
        ToStopMoving();
        Message("OnMoveFromFail");
    }

    // ---- Each frame ----

    protected override void Think()
    {
        if (isCrouching)
            Figure.InputCrouch();
        switch (mode)
        {
            case Mode.to:
                WatchProgress();
                break;
            case Mode.inDirection:
                StopAtWall();
                break;
            case Mode.from:
                MoveFrom();
                break;
            case Mode.circle:
                Circle();
                break;
        }
        if (mode is Mode.inDirection or Mode.circle)
            Figure.InputMovement(new(AlongCover(direction), speed));
        TellMoving();
    }

    /// <summary>Behind a wall he goes along it, or he would lose its shelter.</summary>
    Vector3 AlongCover(Vector3 way) =>
        Figure.Cover is { } cover && mode == Mode.inDirection ? cover.Right * Vector3.Dot(way, cover.Right) : way;

    void TellMoving()
    {
        var isMoving = mode != Mode.none;
        if (isMoving != wasMoving)
            Message(isMoving ? "OnMoving" : "OnStopMoving");
        wasMoving = isMoving;
        var way = mode is Mode.to or Mode.from ? Figure.MoveDirection : direction;
        if (!isMoving || way == default || Vector3.Dot(way, toldDirection) >= SameDirection)
            return;
        toldDirection = way;
        Message("OnWalkDirection", way);
    }

    // ---- He gets on ----

    /// <summary>Who hasn't come so far in so many seconds is stuck.</summary>
    const float Progress = 0.4f,
        ProgressSeconds = 1.2f;
    const int MostTries = 3;

    [Runtime]
    Vector3 progressFrom;

    [Runtime]
    float progressTimer;

    [Runtime]
    int tries;

    void BeginProgress() => (progressFrom, progressTimer, tries) = (Transform.Position, 0f, 0);

    /// <summary>Nobody pushes against what doesn't give way.</summary>
    void StopAtWall()
    {
        if (Vector3.DistanceSquared(Transform.Position, progressFrom) > Progress * Progress)
            BeginProgress();
        else if ((progressTimer += Time.Delta) > ProgressSeconds)
            ToStopMoving();
    }

    void WatchProgress()
    {
        if (!Figure.IsOnHisWay)
        {
            mode = Mode.none;
            return;
        }
        if (Vector3.DistanceSquared(Transform.Position, progressFrom) > Progress * Progress)
        {
            BeginProgress();
            return;
        }
        if ((progressTimer += Time.Delta) < ProgressSeconds)
            return;
        progressTimer = 0f;
        if (++tries >= MostTries)
        {
            GiveUp();
            return;
        }
        // Another way, from where he is.
        Figure.InputStopMoving();
        Figure.InputMoveTo(target, speed);
    }
}
