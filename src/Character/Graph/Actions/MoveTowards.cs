/*
 * Moves towards Position until the character has covered Distance, which measures travel and not
 * closeness to Position. The direction is recomputed on each update, so a moving target bends the
 * path.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MoveTowards : MoveDistanceAction
{
    public Value Position = new(Vector3.Zero);
    public Value Speed = new(CharacterSpeed.Walk);
    public Value Distance = new(1f);
    public Value Facing = new(CharacterFacing.None);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Cover(
            state,
            ref values,
            State.Unit(state.GetPosition(Position) - state.Position),
            Speed,
            Facing,
            state.Dereference(Distance).Float
        );
}
