namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class AddTo : BaseAction
{
    public VariableReference Variable;
    public Value Value;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (Variable.ID <= 0)
            return AIResult.Success();
        var (known, list) = (state.Dereference(Value), state.Evaluate(Variable.ID));
        var count = list.Elements.Length;
        // The variable's initial value belongs to the graph, so each character writes to its own copy.
        var array = state.Values.ContainsKey(Variable.ID) ? list.Array : list.Elements.ToArray();
        Graph.Value.Add(ref array, ref count, known);
        state.Values[Variable.ID] = new(array!, count, known.Type);
        return AIResult.Success();
    }
}
