using System.Numerics;

namespace ZarnCharacter;

/// <summary>Whether a cover protects against somebody, and where to stand at it.</summary>
public static class AICoverUtil
{
    /// <summary>Degrees between the wall and who is behind it.</summary>
    const float GoodAngle = 60f;
    const float ByCorner = 0.4f,
        AsideOfCorner = 0.5f,
        EyeHeight = 1.8f,
        EnemyTop = 2f,
        ObstructionThreshold = 0.4f;

    /// <summary>An enemy so near is met, whatever stands between; metres.</summary>
    const float MeetingDistance = 2f;

    /// <summary>Metres that are kept to a cover's ends, and of one step past somebody else's place.</summary>
    const float SideMargin = 0.3f,
        Slide = 0.5f;

    public static bool IsGoodAngle(float maxTallAngle, float maxLowAngle, Cover cover, Vector3 from, Vector3 to, bool isTall) =>
        MathF.Abs(Util.AngleBetween(cover.Angle, Util.HorizontalAngle(to - from))) <= (isTall ? maxTallAngle : maxLowAngle);

    /// <summary>It stands between both.</summary>
    public static bool IsValidCoverFrom(Cover cover, Vector3 ground, Vector3 enemyGround) =>
        IsGoodAngle(GoodAngle, GoodAngle, cover, ground, enemyGround, cover.IsTall);

    /// <summary>It stands between both, and the enemy can be fired at from there.</summary>
    public static bool IsValidCoverAgainst(Cover cover, Vector3 ground, Vector3 enemyGround)
    {
        var open = Vector3.Zero;
        if (cover.IsTall)
        {
            var angle = Util.HorizontalAngle(enemyGround - ground);
            if (cover.IsByLeftCorner(ground, ByCorner) && cover.IsLeft(angle))
                open = cover.Left;
            else if (cover.IsByRightCorner(ground, ByCorner) && cover.IsRight(angle))
                open = cover.Right;
            else
                return false;
        }
        if (!IsValidCoverFrom(cover, ground, enemyGround))
            return false;
        if (Vector3.Distance(ground, enemyGround) <= MeetingDistance)
            return true;
        var eyes = ground + new Vector3(0f, EyeHeight, 0f) + open * AsideOfCorner;
        return !AIUtil.IsObstructed(eyes, enemyGround + new Vector3(0f, EnemyTop, 0f), ObstructionThreshold);
    }

    /// <summary>Nobody else is nearer to the place than this.</summary>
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

    /// <summary>The same on its neighbours, too.</summary>
    public static bool IsCoverPositionFree(Cover cover, Vector3 position, float threshold, BaseActor? newcomer) =>
        IsJustThisCoverPositionFree(cover, position, threshold, newcomer)
        && (cover.LeftAdjacent is not { } left || IsJustThisCoverPositionFree(left, position, threshold, newcomer))
        && (cover.RightAdjacent is not { } right || IsJustThisCoverPositionFree(right, position, threshold, newcomer));

    /// <summary>Where on the cover to stand; false when there is no place.</summary>
    /// <param name="maxDistance">Metres from the observer to the place.</param>
    /// <param name="takenThreshold">Metres that are kept to others.</param>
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
        // Past whoever stands there, first on the observer's side of him.
        var (start, step) = (position, Vector3.Dot(observer - position, cover.Right) > 0f ? cover.Right * Slide : cover.Left * Slide);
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
