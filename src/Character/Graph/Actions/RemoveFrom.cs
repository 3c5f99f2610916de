/*
 * Removes the elements equal to the dereferenced Value from a list variable, by storing a new,
 * filtered array under the same ID and subtype.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class RemoveFrom : BaseAction
{
    public VariableReference Variable;
    public Value Value;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        // With an ID of zero or less there is nothing to edit, and the action still succeeds.
        if (Variable.ID <= 0)
            return AIResult.Success();
        var (known, list) = (state.Dereference(Value), state.Evaluate(Variable.ID));
        Value[] left = [.. list.Elements.ToArray().Where(one => !one.Equals(known))];
        state.Values[Variable.ID] = new(left, left.Length, list.SubType);
        return AIResult.Success();
    }
}
