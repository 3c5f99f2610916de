/*
 * Dereferences the condition and then only the branch it selects; the reported type comes from
 * IfTrue alone.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Conditional : BaseExpression
{
    public Value Condition = new(false);
    public Value IfTrue;
    public Value IfFalse;

    public override ValueType GetReturnType(Brain brain) => brain.GetValueType(IfTrue);

    public override Value Evaluate(int id, State state) => state.Dereference(state.Dereference(Condition).Bool ? IfTrue : IfFalse);
}
