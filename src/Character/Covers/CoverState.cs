using System.Numerics;

namespace ZarnCharacter;

/// <summary>The cover that somebody hides behind, and at which of its sides he looks out.</summary>
public record struct CoverState
{
    /// <summary>Past the end of one cover he is at the next, metres.</summary>
    const float ChangeOver = 0.05f;

    public Cover? Main { get; private set; }
    public Cover? LeftAdjacent { get; private set; }
    public Cover? RightAdjacent { get; private set; }

    /// <summary>The place that he keeps to.</summary>
    public Vector3 Observer { get; private set; }

    /// <summary>-1 at the left side, 1 at the right.</summary>
    public int Direction { get; private set; }

    public readonly bool In => Main;
    public readonly bool IsTall => Main && Main.IsTall;
    public readonly bool IsStandingLeft => In && Direction < 0;
    public readonly bool IsStandingRight => In && Direction > 0;
    public readonly bool HasLeftAdjacent => LeftAdjacent;
    public readonly bool HasRightAdjacent => RightAdjacent;
    public readonly bool IsLeftAdjacentTall => LeftAdjacent && LeftAdjacent.IsTall;
    public readonly bool IsRightAdjacentTall => RightAdjacent && RightAdjacent.IsTall;

    /// <summary>An open end without a neighbour.</summary>
    public readonly bool HasLeftCorner => Main && Main.OpenLeft && !HasLeftAdjacent;
    public readonly bool HasRightCorner => Main && Main.OpenRight && !HasRightAdjacent;
    public readonly float ForwardAngle => Main ? Main.Angle : 0f;
    public readonly Vector3 ForwardDirection => Main ? Main.Forward : Vector3.UnitZ;

    /// <summary>Where he goes who follows the wall the way he stands.</summary>
    public readonly float MovementAngle => ForwardAngle + 90f * Direction;
    public readonly float LeftAdjacentAngle => LeftAdjacent ? LeftAdjacent.Angle : ForwardAngle;

    /// <summary>How far the right neighbour is turned against this one.</summary>
    public readonly float RightAngleDiff => RightAdjacent ? Util.AngleBetween(ForwardAngle, RightAdjacent.Angle) : 0f;
    public readonly float Width => Main ? Main.Width : 0f;

    public void Take(Cover cover, Vector3 observer, int direction)
    {
        (Main, LeftAdjacent, RightAdjacent) = (cover, cover.LeftAdjacent, cover.RightAdjacent);
        (Observer, Direction) = (observer, direction);
    }

    public void Clear() => this = default;

    /// <summary>Goes on with the cover that he has come to: this one or its neighbour. False when it is neither.</summary>
    public bool Maintain(Cover? closest, Vector3 observer)
    {
        if (!Main || !closest)
            return false;
        if (closest != Main && closest != LeftAdjacent && closest != RightAdjacent)
            return false;
        // Between two that meet he stays with his own until he has left its end.
        if (closest != Main && !HasPassedEnd(observer))
            closest = Main;
        Take(closest, observer, Direction);
        return true;
    }

    readonly bool HasPassedEnd(Vector3 observer) =>
        Main!.IsByLeftCorner(observer, -ChangeOver) || Main.IsByRightCorner(observer, -ChangeOver);

    public void StandLeft() => Direction = -1;

    public void StandRight() => Direction = 1;

    public void MoveToLeftAdjacent()
    {
        if (LeftAdjacent)
            Take(LeftAdjacent, Observer, Direction);
    }

    public void MoveToRightAdjacent()
    {
        if (RightAdjacent)
            Take(RightAdjacent, Observer, Direction);
    }

    /// <summary>Goes to the side that lies nearer to a direction.</summary>
    public void FaceAngle(float angle) => Direction = Main && Main.IsLeft(angle) ? -1 : 1;
}
