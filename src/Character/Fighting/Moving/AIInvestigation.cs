using System.Numerics;

namespace ZarnCharacter;

/// <summary>Goes to where something was and looks; behind a cover from its side.</summary>
public sealed class AIInvestigation : AIBase
{
    /// <summary>Metres from which he can tell whether somebody is there, above the ground, and round the place.</summary>
    public float VerifyDistance = 10f,
        VerifyHeight = 0.3f,
        VerifyRadius = 1f;

    /// <summary>Degrees.</summary>
    public float FieldOfView = 90f;

    /// <summary>Metres beside a cover's end that he goes to, and round the place within which a cover counts.</summary>
    public float CoverOffset = 2f,
        CoverSearchDistance = 3f;

    const int MostCovers = 16;

    /// <summary>Seconds that he looks, and that the whole thing may take.</summary>
    const float LookSeconds = 0.5f,
        Longest = 25f;
    const float SamePlace = 0.3f;

    [Runtime]
    readonly Cover?[] covers = new Cover?[MostCovers];

    [Runtime]
    bool isInvestigating;

    [Runtime]
    Vector3 position,
        goal;

    [Runtime]
    float looked,
        seconds;

    public void InvestigationCheck()
    {
        if (IsActiveAndEnabled)
            Message("InvestigationResponse");
    }

    public void ToInvestigatePosition(Vector3 place)
    {
        if (isInvestigating && Vector3.Distance(place, position) < SamePlace)
            return;
        if (!isInvestigating)
            Message("OnInvestigationStart");
        (isInvestigating, position, looked, seconds) = (true, place, 0f, 0f);
        goal = BesideCover(place) ?? place;
        Message("ToWalkTo", goal);
        Message("ToTurnAt", place + Vector3.UnitY);
        Message("ToAimAt", place + Vector3.UnitY);
    }

    /// <summary>Where one looks along the back of the cover that hides the place; nothing when none does.</summary>
    Vector3? BesideCover(Vector3 place)
    {
        var eyes = Figure.StandingTopPosition;
        var (nearest, least) = (default(Cover), CoverSearchDistance);
        var count = Cover.Find(place, CoverSearchDistance, covers);
        foreach (var cover in covers.AsSpan(0, count))
            if (
                cover!.DistanceTo(place) is var distance
                && distance < least
                && cover.IsInFront(place, isRelaxed: true)
                && cover.IsFront(Util.HorizontalAngle(eyes - place))
            )
                (nearest, least) = (cover, distance);
        if (nearest is null)
            return null;
        var end =
            nearest.ClosestCornerTo(eyes, CoverOffset) with { Y = place.Y } - nearest.Forward * (nearest.Depth / 2f + VerifyRadius / 2f);
        return Navigation.FindNearest(end, VerifyRadius, out var standing) ? standing : null;
    }

    public void ToStopInvestigation() => StopHere();

    void StopHere()
    {
        if (!isInvestigating)
            return;
        isInvestigating = false;
        Message("ToStopMoving");
        Message("OnInvestigationStop");
    }

    /// <summary>He has seen as much as he can.</summary>
    public void OnPositionUnreachable(Vector3 place)
    {
        if (isInvestigating)
            Finish();
    }

    protected override void Think()
    {
        if (!isInvestigating)
            return;
        var distance = Vector3.Distance(Transform.Position, position);
        var isSeen =
            distance < VerifyRadius
            || distance <= VerifyDistance
                && AIUtil.IsInSight(Figure, position + new Vector3(0f, VerifyHeight, 0f), VerifyDistance + 1f, FieldOfView);
        looked = isSeen ? looked + Time.Delta : 0f;
        if (looked > LookSeconds || (seconds += Time.Delta) > Longest)
        {
            Finish();
            return;
        }
        if (Figure.IsOnHisWay || isSeen)
            return;
        // Beside the cover, and still nothing to be seen: right up to it.
        if (goal != position)
            Message("ToWalkTo", goal = position);
        else
            Finish();
    }

    void Finish()
    {
        var place = position;
        StopHere();
        Message("ToMarkPointInspected", place);
        Message("OnPointInvestigated", place);
    }
}
