using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetOffSearch : BaseAction
{
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Feed(AIEvent.Search, new Value(state.GetPosition(Position)));
        return AIResult.Success();
    }
}
