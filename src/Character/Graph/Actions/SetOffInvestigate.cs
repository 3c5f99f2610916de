using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetOffInvestigate : BaseAction
{
    public Value Position = new(Vector3.Zero);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Feed(AIEvent.Investigate, new Value(state.GetPosition(Position)));
        return AIResult.Success();
    }
}
