/*
 * Gives the direction from the character to the target by passing the difference of their
 * positions to State.Unit.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class DirectionTo : BaseExpression
{
    public Value Target = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state) => new(State.Unit(state.GetPosition(Target) - state.Position));
}
