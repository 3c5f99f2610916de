using System.Numerics;

namespace ZarnCharacter;

/// <summary>Finds a cover that suits, runs there, hides, and notices when it shelters no more.</summary>
public sealed partial class AICover : AIBase, ICharacterCoverListener
{
    /// <summary>Degrees between the wall and the enemy behind it.</summary>
    public float MaxLowCoverThreatAngle = 60f,
        MaxTallCoverThreatAngle = 40f;

    /// <summary>Degrees between the wall and what is defended, and metres from which on that doesn't count.</summary>
    public float MaxDefenseAngle = 85f,
        MinDefenselessDistance = 30f;

    /// <summary>Metres: to the farthest cover, to another one, and to any enemy.</summary>
    public float MaxCoverDistance = 30f,
        MinSwitchDistance = 6f,
        AvoidDistance = 6f;

    enum Mode
    {
        none,
        any,
        against,
        defense,
        another,
        closeTo,
    }

    /// <summary>The search waits for so many updates, so that a group doesn't search in one frame.</summary>
    const int SearchDelay = 2;

    /// <summary>Paths keep off walls: from so near he goes straight on, metres.</summary>
    const float Near = 1.3f;

    /// <summary>From here he is surely on the right side of it, even beside its end.</summary>
    const float Beside = 0.6f;

    /// <summary>Before the wall, where his back is at it.</summary>
    const float BeforeWall = 0.25f;

    /// <summary>Seconds to get behind it, once there.</summary>
    const float Patience = 1.5f;

    [Runtime]
    readonly CoverCache cache = new();

    [Runtime]
    Mode mode;

    [Runtime]
    int searchWait;

    [Runtime]
    bool walks,
        isGoing,
        isStopping;

    [Runtime]
    float arrival;

    [Runtime]
    Cover? targetCover;

    /// <summary>Those that he has tried in vain since he last stood behind one.</summary>
    [Runtime]
    readonly List<Cover> unreachable = [];

    [Runtime]
    Vector3 targetPosition,
        pivot;

    [Runtime]
    float? maxPivotDistance;

    [Runtime]
    KeepCloseTo? keepCloseTo;

    [Runtime]
    AIBaseRegrouper? regrouper;

    // ---- Commands ----

    public void ToRunToCovers() => walks = false;

    public void ToWalkToCovers() => walks = true;

    public void OnMaxCoverPivotDistance(float distance) => maxPivotDistance = distance;

    public void OnNoMaxCoverPivotDistance() => maxPivotDistance = null;

    public void ToKeepCloseTo(KeepCloseTo keep) => keepCloseTo = keep;

    public void ToTakeCover() => Begin(Mode.any, Transform.Position);

    public void ToTakeCoverAgainst(Vector3 threat) => Begin(Mode.against, threat);

    public void ToTakeDefenseCover(Vector3 position) => Begin(Mode.defense, position);

    public void ToSwitchCover() => Begin(Mode.another, pivot);

    public void ToTakeCoverCloseTo(AIBaseRegrouper around)
    {
        regrouper = around;
        Begin(Mode.closeTo, around.Destination);
    }

    public void OnThreatPosition(Vector3 position)
    {
        if (mode != Mode.defense)
            pivot = position;
        hasThreat = true;
    }

    public void OnNoThreat() => hasThreat = false;

    public void OnPositionUnreachable(Vector3 position)
    {
        if (!isGoing)
            return;
        if (targetCover)
            unreachable.Add(targetCover);
        Drop();
        Message("OnInvalidCover");
    }

    public void ToStopMoving()
    {
        if (!isStopping)
            isGoing = false;
    }

    public void ToLeaveCover()
    {
        Drop();
        (mode, searchWait) = (Mode.none, 0);
        Figure.InputLeaveCover();
    }

    public void OnHoldPosition(Vector3 position) => ToLeaveCover();

    void Begin(Mode next, Vector3 around)
    {
        Drop();
        (mode, pivot) = (next, around);
        if (!IsActiveAndEnabled)
            return;
        searchWait = SearchDelay;
        Message("OnCoverSearch");
    }

    void Drop()
    {
        if (targetCover && targetCover != Figure.Cover)
            targetCover.UnregisterUser(Figure);
        (targetCover, isGoing, arrival, invalidSeconds) = (null, false, 0f, 0f);
    }

    // ---- Each frame ----

    protected override void Think()
    {
        if (searchWait > 0 && --searchWait == 0)
            Search();
        if (isGoing)
            Go();
        else if (targetCover)
            Watch();
    }

    void Go()
    {
        if (Figure.Cover == targetCover)
        {
            Arrive();
            return;
        }
        var cover = targetCover!;
        var place = targetPosition - cover.Forward * BeforeWall;
        var way = (place - Transform.Position) with { Y = 0f };
        var isThere = way.Length() < Beside || way.Length() < Near && cover.IsInFront(Transform.Position, isRelaxed: true);
        if (!isThere)
        {
            Message(walks ? "ToWalkTo" : "ToRunTo", place);
            if (Figure.IsOnHisWay)
                arrival = 0f;
        }
        // Also where his way ends, and the wall's right side isn't reached.
        if ((arrival += Time.Delta) > Patience)
        {
            OnPositionUnreachable(place);
            return;
        }
        if (!isThere)
            return;
        if (way.LengthSquared() > 0.01f)
            Message("ToWalkInDirection", Vector3.Normalize(way));
        Figure.InputTakeCover();
    }

    void Arrive()
    {
        unreachable.Clear();
        (isGoing, isStopping) = (false, true);
        Message("ToStopMoving");
        isStopping = false;
        Message("OnFinishTakeCover");
    }

    public void OnEnterCover(Cover cover) { }

    public void OnLeaveCover()
    {
        // Pushed out of it, or along it to the next.
        if (!isGoing && targetCover)
            Drop();
    }
}
