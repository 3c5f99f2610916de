using System.Numerics;

namespace ZarnCharacter;

/// <summary>Checks whether a cover protects against an enemy, and finds a position at it.</summary>
public static class AICoverUtil
{
    /// <summary>Maximum angle between the direction of a cover and the direction to the enemy, in degrees.</summary>
    const float MaxEnemyAngle = 60f;

    const float CornerDistance = 0.4f;
    const float CornerOffset = 0.5f;
    const float EyeHeight = 1.8f;
    const float EnemyHeight = 2f;
    const float ObstructionThreshold = 0.4f;

    /// <summary>Distance, in meters, within which an enemy can be attacked without a free line of fire.</summary>
    const float PointBlankDistance = 2f;

    /// <summary>Distance kept to a cover's ends, in meters.</summary>
    const float SideMargin = 0.3f;

    /// <summary>Length of a step along the cover, past an occupied position, in meters.</summary>
    const float SlideStep = 0.5f;

    public static bool IsGoodAngle(float maxTallAngle, float maxLowAngle, Cover cover, Vector3 from, Vector3 to, bool isTall) =>
        MathF.Abs(Util.AngleBetween(cover.Angle, Util.HorizontalAngle(to - from))) <= (isTall ? maxTallAngle : maxLowAngle);

    /// <summary>Whether the cover protects a character from the enemy.</summary>
    public static bool IsValidCoverFrom(Cover cover, Vector3 ground, Vector3 enemyGround) =>
        IsGoodAngle(MaxEnemyAngle, MaxEnemyAngle, cover, ground, enemyGround, cover.IsTall);

    /// <summary>Whether the cover protects a character from the enemy, and the character can fire at the enemy from there.</summary>
    public static bool IsValidCoverAgainst(Cover cover, Vector3 ground, Vector3 enemyGround)
    {
        var open = Vector3.Zero;
        if (cover.IsTall)
        {
            var angle = Util.HorizontalAngle(enemyGround - ground);
            if (cover.IsByLeftCorner(ground, CornerDistance) && cover.IsLeft(angle))
                open = cover.Left;
            else if (cover.IsByRightCorner(ground, CornerDistance) && cover.IsRight(angle))
                open = cover.Right;
            else
                return false;
        }
        if (!IsValidCoverFrom(cover, ground, enemyGround))
            return false;
        if (Vector3.Distance(ground, enemyGround) <= PointBlankDistance)
            return true;
        var eyes = ground + new Vector3(0f, EyeHeight, 0f) + open * CornerOffset;
        return !AIUtil.IsObstructed(eyes, enemyGround + new Vector3(0f, EnemyHeight, 0f), ObstructionThreshold);
    }

    /// <summary>Whether no other living actor at this cover is closer to the position than the threshold.</summary>
    public static bool IsJustThisCoverPositionFree(Cover cover, Vector3 position, float threshold, BaseActor? newcomer)
    {
        foreach (var user in cover.UserValues)
            if (
                user.Actor is { IsDestroyed: false, IsAlive: true }
                && user.Actor != newcomer
                && Vector3.Distance(user.Position, position) < threshold
            )
                return false;
        return true;
    }

    /// <summary>Like <see cref="IsJustThisCoverPositionFree"/>, but also checks the adjacent covers.</summary>
    public static bool IsCoverPositionFree(Cover cover, Vector3 position, float threshold, BaseActor? newcomer) =>
        IsJustThisCoverPositionFree(cover, position, threshold, newcomer)
        && (cover.LeftAdjacent is not { } left || IsJustThisCoverPositionFree(left, position, threshold, newcomer))
        && (cover.RightAdjacent is not { } right || IsJustThisCoverPositionFree(right, position, threshold, newcomer));

    /// <summary>Finds a position at the cover. Returns false if there is none.</summary>
    /// <param name="maxDistance">Maximum distance from the observer to the position, in meters.</param>
    /// <param name="takenThreshold">Minimum distance to other actors, in meters.</param>
    public static bool Consider(
        Cover cover,
        out Vector3 position,
        Vector3 observer,
        float maxDistance,
        float takenThreshold,
        BaseActor? newcomer
    )
    {
        if (!cover.IsTall)
        {
            position = cover.ClosestPointTo(observer, SideMargin);
            return TryStandAt(cover, ref position, observer, maxDistance, takenThreshold, newcomer);
        }
        var (left, right) = (AtEnd(cover, cover.Left), AtEnd(cover, cover.Right));
        var isLeftGood = cover.OpenLeft && TryStandAt(cover, ref left, observer, maxDistance, takenThreshold, newcomer);
        var isRightGood = cover.OpenRight && TryStandAt(cover, ref right, observer, maxDistance, takenThreshold, newcomer);
        var isLeft = isLeftGood && (!isRightGood || Vector3.DistanceSquared(left, observer) <= Vector3.DistanceSquared(right, observer));
        position = isLeft ? left : right;
        return isLeftGood || isRightGood;
    }

    static Vector3 AtEnd(Cover cover, Vector3 side) =>
        cover.ClosestPointTo(cover.LeftCorner(cover.Bottom) + side * (cover.Width * 2f), SideMargin);

    static bool TryStandAt(
        Cover cover,
        ref Vector3 position,
        Vector3 observer,
        float maxDistance,
        float takenThreshold,
        BaseActor? newcomer
    )
    {
        if (!float.IsFinite(position.LengthSquared()) || !(Vector3.Distance(position, observer) <= maxDistance))
            return false;
        if (cover.IsTall)
            return IsCoverPositionFree(cover, position, takenThreshold, newcomer);
        // Move past occupied positions, toward the observer first.
        var (start, step) = (
            position,
            Vector3.Dot(observer - position, cover.Right) > 0f ? cover.Right * SlideStep : cover.Left * SlideStep
        );
        if (SlideToFree(cover, ref position, step, takenThreshold, newcomer))
            return true;
        position = start;
        return SlideToFree(cover, ref position, -step, takenThreshold, newcomer);
    }

    static bool SlideToFree(Cover cover, ref Vector3 position, Vector3 step, float takenThreshold, BaseActor? newcomer)
    {
        while (!IsCoverPositionFree(cover, position, takenThreshold, newcomer))
        {
            position += step;
            if (!cover.IsInFront(position))
                return false;
        }
        return true;
    }
}
