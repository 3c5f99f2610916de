using System.Numerics;

namespace ZarnCharacter;

/// <summary>Looks for covers round somebody. What is near is kept until he leaves it, as covers don't move.</summary>
public sealed class CoverSearch
{
    const int MostCovers = 32;

    /// <summary>Metres round him that are looked through at once.</summary>
    const float AreaRadius = 6f;

    /// <summary>He stands on the same floor as the cover, metres.</summary>
    const float SameFloor = 0.6f;

    readonly Cover?[] covers = new Cover?[MostCovers],
        coverArea = new Cover?[MostCovers];
    int coverCount,
        coverAreaCount;
    bool hasCoverArea;
    float searchDelay;
    Vector3 position,
        head,
        coverAreaPosition;
    CoverState current;

    /// <summary>Those that can be taken from here.</summary>
    public ReadOnlySpan<Cover?> Found => covers.AsSpan(0, coverCount);

    /// <summary>The cover on an object.</summary>
    public static Cover? GetCover(SceneObject? holder) => holder.Alive()?.GetComponent<Cover>();

    public void Clear() => (coverCount, hasCoverArea, searchDelay) = (0, false, 0f);

    /// <summary>Looks at the next call, however little time has passed.</summary>
    public void SearchNow() => (searchDelay, hasCoverArea) = (0f, false);

    /// <param name="takeRadius">Metres from him to the wall, at the most.</param>
    /// <param name="crouchRadius">The same for a wall to duck at.</param>
    /// <param name="climbRadius">The same for one to climb.</param>
    public void Update(
        in CoverState state,
        Vector3 position,
        Vector3 head,
        float capsuleRadius,
        float takeRadius,
        float crouchRadius,
        float climbRadius,
        CoverSettings settings,
        bool isMoving
    )
    {
        (current, this.position, this.head) = (state, position, head);
        var interval = state.In
            ? isMoving
                ? settings.Update.MovingCover
                : settings.Update.IdleCover
            : isMoving
                ? settings.Update.MovingNonCover
                : settings.Update.IdleNonCover;
        searchDelay = MathF.Min(searchDelay, interval) - Time.Delta; // He who starts to walk doesn't wait as he who stood.
        if (searchDelay > 0f)
            return;
        searchDelay = interval;

        var reach = capsuleRadius + MathF.Max(takeRadius, MathF.Max(crouchRadius, climbRadius));
        if (!hasCoverArea || Vector3.Distance(position, coverAreaPosition) > AreaRadius - reach)
        {
            coverAreaCount = Cover.Find(position, AreaRadius, coverArea);
            (hasCoverArea, coverAreaPosition) = (true, position);
        }
        coverCount = 0;
        for (var i = 0; i < coverAreaCount; i++)
            if (coverArea[i] is { IsActiveAndEnabled: true } cover && DoesFit(cover, reach))
                covers[coverCount++] = cover;
    }

    bool DoesFit(Cover cover, float reach) =>
        MathF.Abs(cover.Bottom - position.Y) < SameFloor
        && cover.Top > position.Y + SameFloor
        && cover.DistanceTo(position) <= reach
        && cover.IsInFront(position, isRelaxed: ReferenceEquals(cover, current.Main));

    public Cover? FindClosest() => FindClosest(float.PositiveInfinity);

    /// <summary>Whose wall is at most so far away, metres.</summary>
    public Cover? FindClosest(float maxDistance)
    {
        var (closest, least) = (default(Cover), maxDistance);
        foreach (var cover in Found)
            if (cover && cover.DistanceTo(position) is var distance && distance <= least)
                (closest, least) = (cover, distance);
        return closest;
    }

    public bool IsCloserThan(Cover cover, Cover other) => cover.DistanceTo(position) < other.DistanceTo(position);

    /// <summary>A low cover between these distances, behind which his head is hidden when he ducks.</summary>
    public bool FindClosestCrouchPosition(float minDistance, float maxDistance, out Vector3 place)
    {
        place = position;
        foreach (var cover in Found)
        {
            if (
                !cover
                || cover.IsTall
                || cover.Top > head.Y
                || cover.DistanceTo(position) is var distance && (distance < minDistance || distance > maxDistance)
            )
                continue;
            place = cover.ClosestPointTo(position, 0f, -distance);
            return true;
        }
        return false;
    }
}
