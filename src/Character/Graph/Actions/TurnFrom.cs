using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class TurnFrom : TurningAction
{
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Turn(state, state.Position - state.GetPosition(Position));
}
