/*
 * Negates the Bool of a single value; left at its default of false, it gives true.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Not : BaseExpression
{
    public Value Value = new(false);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(!state.Dereference(Value).Bool);
}
