using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>One that hides from the character who stands behind it.</summary>
public sealed class AnyInvisibleCoverAt : BaseExpression
{
    public Value Position = new(Vector3.Zero),
        Radius = new(2f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) =>
        new(state.AnyCoverHidingFromHere(state.GetPosition(Position), state.Dereference(Radius).Float));
}
