using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Whether there is cover near a position that could hide somebody from the character.</summary>
public sealed class AnyInvisibleCoverAt : BaseExpression
{
    public Value Position = new(Vector3.Zero);
    public Value Radius = new(2f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) =>
        new(state.AnyCoverHidingFromHere(state.GetPosition(Position), state.Dereference(Radius).Float));
}
