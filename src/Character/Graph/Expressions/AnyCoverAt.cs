/*
 * Tells whether Cover.Find reports any cover within the radius around a position.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class AnyCoverAt : BaseExpression
{
    public Value Position = new(Vector3.Zero);
    public Value Radius = new(2f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    /// <summary>
    /// One slot is enough for the results, as only a count above zero matters.
    /// </summary>
    public override Value Evaluate(int id, State state) =>
        new(Cover.Find(state.GetPosition(Position), state.Dereference(Radius).Float, [null]) > 0);
}
