using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class Aim : BaseAction
{
    public Value Target = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Actor?.InputAim(state.GetPosition(Target));
        return AIResult.Hold();
    }
}
