using System.Numerics;

namespace ZarnCharacter;

/// <summary>The cover that a character is in, and the direction that the character faces along the wall.</summary>
public record struct CoverState
{
    /// <summary>Distance beyond the end of a cover, in meters, at which the character changes to the adjacent one.</summary>
    const float SwitchDistance = 0.05f;

    public Cover? Main { get; private set; }
    public Cover? LeftAdjacent { get; private set; }
    public Cover? RightAdjacent { get; private set; }

    /// <summary>The character's position at the last update.</summary>
    public Vector3 Observer { get; private set; }

    /// <summary>Direction that the character faces along the wall: -1 left, 1 right.</summary>
    public int Direction { get; private set; }

    public readonly bool In => Main;
    public readonly bool IsTall => Main && Main.IsTall;
    public readonly bool IsStandingLeft => In && Direction < 0;
    public readonly bool IsStandingRight => In && Direction > 0;
    public readonly bool HasLeftAdjacent => LeftAdjacent;
    public readonly bool HasRightAdjacent => RightAdjacent;
    public readonly bool IsLeftAdjacentTall => LeftAdjacent && LeftAdjacent.IsTall;
    public readonly bool IsRightAdjacentTall => RightAdjacent && RightAdjacent.IsTall;

    /// <summary>Whether the left end is open and no other cover adjoins it.</summary>
    public readonly bool HasLeftCorner => Main && Main.OpenLeft && !HasLeftAdjacent;

    public readonly bool HasRightCorner => Main && Main.OpenRight && !HasRightAdjacent;
    public readonly float ForwardAngle => Main ? Main.Angle : 0f;
    public readonly Vector3 ForwardDirection => Main ? Main.Forward : Vector3.UnitZ;

    /// <summary>Direction that the character faces along the wall, in degrees in world space.</summary>
    public readonly float MovementAngle => ForwardAngle + 90f * Direction;

    public readonly float LeftAdjacentAngle => LeftAdjacent ? LeftAdjacent.Angle : ForwardAngle;

    /// <summary>Angle from this cover to its right neighbor, in degrees.</summary>
    public readonly float RightAngleDiff => RightAdjacent ? Util.AngleBetween(ForwardAngle, RightAdjacent.Angle) : 0f;

    public readonly float Width => Main ? Main.Width : 0f;

    public void Take(Cover cover, Vector3 observer, int direction)
    {
        Main = cover;
        LeftAdjacent = cover.LeftAdjacent;
        RightAdjacent = cover.RightAdjacent;
        Observer = observer;
        Direction = direction;
    }

    public void Clear() => this = default;

    /// <summary>Stays in the cover, or changes to the adjacent one. Returns false if the closest cover is neither.</summary>
    public bool Maintain(Cover? closest, Vector3 observer)
    {
        if (!Main || !closest)
            return false;
        if (closest != Main && closest != LeftAdjacent && closest != RightAdjacent)
            return false;
        // Where two covers meet, keep the current one until the character has passed its end, even if the other one is closer.
        if (closest != Main && !HasPassedEnd(observer))
            closest = Main;
        Take(closest, observer, Direction);
        return true;
    }

    readonly bool HasPassedEnd(Vector3 observer) =>
        Main!.IsByLeftCorner(observer, -SwitchDistance) || Main.IsByRightCorner(observer, -SwitchDistance);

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

    /// <summary>Makes the character face left or right along the wall, whichever is closer to a direction.</summary>
    public void FaceAngle(float angle) => Direction = Main && Main.IsLeft(angle) ? -1 : 1;
}
