using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Sets the target's last known position without raising an event.</summary>
[Success, Immediate]
public sealed class SetTargetPosition : BaseAction
{
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.WriteTargetPosition(state.GetPosition(Position));
        return AIResult.Success();
    }
}
