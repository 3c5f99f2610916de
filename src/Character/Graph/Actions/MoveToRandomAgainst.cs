/*
 * Picks one random destination in Enter and goes there in Update through the inherited GoTo.
 * RandomGoal.Find proposes points, and Fits accepts or rejects each by sight, nearby actors and
 * reachability. When no point fits, Find yields the character's own position, and that becomes the
 * goal.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves to a random position. If <see cref="MaintainSight"/> is true, the target can still be seen from there.</summary>
[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MoveToRandomAgainst : ArrivingAction
{
    const float EyeHeight = 2f;
    const float ObstructionThreshold = 0.4f;

    public Value SightGround = new(Vector3.Zero);
    public Value MaintainSight = new(true);
    public Value SightDistance = Value.Builtin(BuiltinValue.ViewDistance);
    public Value MinDistance = new(2f);
    public Value MaxDistance = new(10f);

    /// <summary>Minimum distance to other actors, in meters.</summary>
    public Value AvoidRange = new(2f);

    /// <summary>
    /// Created once, so that Enter doesn't allocate a new delegate each time.
    /// </summary>
    readonly Func<State, Vector3, bool> fits;

    public MoveToRandomAgainst() => fits = Fits;

    public override void Enter(State state, int layer, ref ActionState values) =>
        RandomGoal.Find(state, state.Dereference(MinDistance).Float, state.Dereference(MaxDistance).Float, fits, out values.Position);

    bool Fits(State state, Vector3 position)
    {
        if (state.Dereference(MaintainSight).Bool)
        {
            // Both points are raised by EyeHeight, so the line between them is tested at eye level
            // and not along the ground.
            var (seen, eyes) = (state.GetPosition(SightGround), new Vector3(0f, EyeHeight, 0f));
            if (
                Vector3.Distance(position, seen) >= state.Dereference(SightDistance).Float
                || AIUtil.IsObstructed(position + eyes, seen + eyes, ObstructionThreshold)
            )
                return false;
        }
        // A range of 0.01 or less skips the search for nearby actors. Without an actor of its own,
        // the state accepts no position.
        var range = state.Dereference(AvoidRange).Float;
        return (range <= 0.01f || AIUtil.FindClosestActor(position, range, state.Actor) is null)
            && state.Actor is { } actor
            && actor.CanMoveTo(position);
    }

    public override AIResult Update(State state, int layer, ref ActionState values) => GoTo(state, values.Position);
}
