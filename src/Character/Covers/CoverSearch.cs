using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Searches for cover around a character. Covers don't move, so those nearby are cached until the character leaves the area.
/// </summary>
public sealed class CoverSearch
{
    const int MaxCovers = 32;

    /// <summary>Radius of the cached area, in meters.</summary>
    const float AreaRadius = 6f;

    /// <summary>Maximum height difference between the character's feet and the bottom of the cover, in meters.</summary>
    const float SameFloor = 0.6f;

    readonly Cover?[] covers = new Cover?[MaxCovers];
    readonly Cover?[] coverArea = new Cover?[MaxCovers];
    int coverCount;
    int coverAreaCount;
    bool hasCoverArea;
    float searchDelay;
    Vector3 position;
    Vector3 head;
    Vector3 coverAreaPosition;
    CoverState current;

    /// <summary>Covers close enough for the character to take, crouch behind, or climb.</summary>
    public ReadOnlySpan<Cover?> Found => covers.AsSpan(0, coverCount);

    public static Cover? GetCover(SceneObject? holder) => holder.Alive()?.GetComponent<Cover>();

    public void Clear() => (coverCount, hasCoverArea, searchDelay) = (0, false, 0f);

    /// <summary>Makes the next update search again, even if the last search was recent.</summary>
    public void SearchNow() => (searchDelay, hasCoverArea) = (0f, false);

    /// <param name="takeRadius">Maximum distance at which the character can take cover at a wall, in meters.</param>
    /// <param name="crouchRadius">Maximum distance at which the character can crouch behind a wall, in meters.</param>
    /// <param name="climbRadius">Maximum distance at which the character can climb a wall, in meters.</param>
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
        current = state;
        this.position = position;
        this.head = head;
        float interval;
        if (state.In)
            interval = isMoving ? settings.Update.MovingCover : settings.Update.IdleCover;
        else
            interval = isMoving ? settings.Update.MovingNonCover : settings.Update.IdleNonCover;
        // Apply a shorter interval at once when the character starts to move.
        searchDelay = MathF.Min(searchDelay, interval) - Time.Delta;
        if (searchDelay > 0f)
            return;
        searchDelay = interval;

        var reach = capsuleRadius + MathF.Max(takeRadius, MathF.Max(crouchRadius, climbRadius));
        if (!hasCoverArea || Vector3.Distance(position, coverAreaPosition) > AreaRadius - reach)
        {
            coverAreaCount = Cover.Find(position, AreaRadius, coverArea);
            hasCoverArea = true;
            coverAreaPosition = position;
        }
        coverCount = 0;
        for (var i = 0; i < coverAreaCount; i++)
            if (coverArea[i] is { IsActiveAndEnabled: true } cover && IsReachable(cover, reach))
                covers[coverCount++] = cover;
    }

    bool IsReachable(Cover cover, float reach) =>
        MathF.Abs(cover.Bottom - position.Y) < SameFloor
        && cover.Top > position.Y + SameFloor
        && cover.DistanceTo(position) <= reach
        && cover.IsInFront(position, isRelaxed: ReferenceEquals(cover, current.Main));

    public Cover? FindClosest() => FindClosest(float.PositiveInfinity);

    /// <summary>Returns the closest cover within a distance, in meters.</summary>
    /// <param name="wanted">The only cover to consider, or null for all.</param>
    public Cover? FindClosest(float maxDistance, Cover? wanted = null)
    {
        var (closest, closestDistance) = (default(Cover), maxDistance);
        foreach (var cover in Found)
            if (
                cover
                && (wanted is null || ReferenceEquals(cover, wanted))
                && cover.DistanceTo(position) is var distance
                && distance <= closestDistance
            )
            {
                closest = cover;
                closestDistance = distance;
            }
        return closest;
    }

    public bool IsCloserThan(Cover cover, Cover other) => cover.DistanceTo(position) < other.DistanceTo(position);

    /// <summary>
    /// Finds the closest position for crouching behind a low cover. The cover must be within the given distances, and not higher than the
    /// character's head.
    /// </summary>
    public bool FindClosestCrouchPosition(float minDistance, float maxDistance, out Vector3 crouchPosition)
    {
        var (closest, least) = (default(Cover), maxDistance);
        foreach (var cover in Found)
            if (cover is { IsDestroyed: false, IsTall: false } && cover.Top <= head.Y)
            {
                var distance = cover.DistanceTo(position);
                if (distance < minDistance || distance > least)
                    continue;
                closest = cover;
                least = distance;
            }
        crouchPosition = closest?.ClosestPointTo(position, 0f, -least) ?? position;
        return closest is not null;
    }
}
