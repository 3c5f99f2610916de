/*
 * Negates IsVisible for an object, so whatever makes that false counts as obstructed.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class IsObjectObstructed : SightExpression
{
    public Value Target = Value.Empty(ValueType.SceneObject);

    public override Value Evaluate(int id, State state) => new(!IsVisible(state, Target));
}
