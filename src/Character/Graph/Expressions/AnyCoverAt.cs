using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class AnyCoverAt : BaseExpression
{
    public Value Position = new(Vector3.Zero), Radius = new(2f);
    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;
    public override Value Evaluate(int id, State state) =>
        new(GraphSearches.CoversAt(state.GetPosition(Position), state.Dereference(Radius).Float).Length > 0);
}
