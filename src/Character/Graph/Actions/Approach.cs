using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves to a position. If the position is behind cover, the character goes around the cover's open end.</summary>
[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class Approach : MovingAction
{
    const float TargetMovedDistance = 0.5f;
    const float ReachedSide = 0.5f;
    const float Near = 0.1f;
    const float CoverRadius = 1f;
    const float EyeHeight = 2f;
    const float ObstructionThreshold = 0.4f;

    public Value Position = new(Vector3.Zero);
    public Value StopDistance = new(0f);

    /// <summary>Distance to the target, in meters, within which the character walks instead of running.</summary>
    public Value WalkDistance = new(6f);

    /// <summary>Distance to keep from the end of a cover when going around it, in meters.</summary>
    public Value CoverSideDistance = new(3f);

    public Value Facing = new(CharacterFacing.None);

    public override void Enter(State state, int layer, ref ActionState values) =>
        FindApproach(state, state.GetPosition(Position), ref values);

    void FindApproach(State state, Vector3 target, ref ActionState values)
    {
        values.Position = target;
        values.ApproachPosition = target;
        values.ApproachCover = null;
        var buffer = new CoverBuffer();
        foreach (var cover in CoverBuffer.Find(target, CoverRadius, buffer))
        {
            if (!cover.IsInFront(target) || FindOpenSide(state, cover) is not { } side)
                continue;
            var corner = side < 0 ? cover.LeftCorner(target.Y) : cover.RightCorner(target.Y);
            var offset = (side < 0 ? cover.Left : cover.Right) * state.Dereference(CoverSideDistance).Float;
            var position = AIUtil.GetClosestStandablePosition(corner + offset);
            if (!Sees(position, target))
                position = AIUtil.GetClosestStandablePosition(corner + offset / 2f);
            if (!Sees(position, target))
                continue;
            values.ApproachPosition = position;
            values.ApproachCover = cover;
            return;
        }
    }

    static bool Sees(Vector3 from, Vector3 to) =>
        !AIUtil.IsObstructed(from + new Vector3(0f, EyeHeight, 0f), to + new Vector3(0f, EyeHeight, 0f), ObstructionThreshold);

    /// <summary>Returns the end at which to pass the cover: -1 for left, 1 for right, null to ignore the cover.</summary>
    static int? FindOpenSide(State state, Cover cover)
    {
        var (isLeftOpen, isRightOpen) = (cover.OpenLeft && !cover.LeftAdjacent, cover.OpenRight && !cover.RightAdjacent);
        if (!isLeftOpen && !isRightOpen)
            return null;
        var (left, right) = (LengthTo(state, cover.LeftCorner(cover.Bottom)), LengthTo(state, cover.RightCorner(cover.Bottom)));
        if (isLeftOpen && left < right)
            return -1;
        return isRightOpen && (isLeftOpen || right > left) ? 1 : null;
    }

    static float LengthTo(State state, Vector3 position) =>
        AIUtil.Path(state.Position, position, state.Path) ? state.Path.Length : float.MaxValue;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var target = state.GetPosition(Position);
        if (Vector3.Distance(target, values.Position) >= TargetMovedDistance)
            FindApproach(state, target, ref values);
        state.Face(Facing);
        var distance = Vector3.Distance(state.Position, values.ApproachPosition);
        state.Actor?.InputMoveTo(values.ApproachPosition, distance <= state.Dereference(WalkDistance).Float ? 0.5f : 1f);
        if (values.ApproachCover is null)
        {
            // Allow a tolerance, because the actor stops slightly before its target.
            if (distance <= MathF.Max(state.Dereference(StopDistance).Float, ActorStopDistance) + Near)
                return AIResult.Finish();
        }
        else if (distance <= ReachedSide)
        {
            values.ApproachCover = null;
            values.ApproachPosition = target;
        }
        return AIResult.Hold();
    }

    const float ActorStopDistance = 0.35f;
}
