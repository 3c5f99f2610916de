namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetValue : BaseAction
{
    public VariableReference Variable;
    public Value Value;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (Variable.ID > 0)
            state.Values[Variable.ID] = state.Dereference(Value);
        return AIResult.Success();
    }
}
