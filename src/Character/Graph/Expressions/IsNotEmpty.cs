/*
 * Tells whether CountAll finds any value; a list of nothing but empty arrays gives false.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class IsNotEmpty : ListExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(CountAll(state, Values) > 0);
}
