/*
 * Chooses a destination on the first update and then goes there with the inherited GoTo. The
 * choice is made in Update, not Enter, because only Update can return Failure when RandomGoal
 * finds nothing. HasStarted keeps the goal fixed afterwards.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves to a random position without passing close to a target.</summary>
[Success, Failure, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MoveToRandomFrom : ArrivingAction
{
    public Value Target = new(Vector3.Zero);
    public Value MinDistance = new(2f);
    public Value MaxDistance = new(10f);

    readonly Func<State, Vector3, bool> fits;

    public MoveToRandomFrom() => (fits, Speed) = (Fits, new(CharacterSpeed.Run));

    bool Fits(State state, Vector3 position)
    {
        var avoided = state.GetPosition(Target);
        // The clearance is capped at the current distance, since the path starts there: with
        // MinDistance 2 and the target 1.2 m away, it is 1.2.
        var distance = MathF.Min(state.Dereference(MinDistance).Float, Vector3.Distance(state.Position, avoided));
        return state.Actor is { } actor && actor.CanMoveToAvoiding(position, avoided, distance);
    }

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (!values.HasStarted)
        {
            values.HasStarted = true;
            if (
                !RandomGoal.Find(
                    state,
                    state.Dereference(MinDistance).Float,
                    state.Dereference(MaxDistance).Float,
                    fits,
                    out values.Position
                )
            )
                return AIResult.Failure();
        }
        return GoTo(state, values.Position);
    }
}
