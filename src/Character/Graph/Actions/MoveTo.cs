/*
 * Hands Position to the inherited GoTo, resolving it on each update so that the goal follows a
 * moving target.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class MoveTo : ArrivingAction
{
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values) => GoTo(state, state.GetPosition(Position));
}
