/*
 * Returns the positions of objects as one flat array, in the order in which they are listed.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class GetPositions : ObjectsExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Array;

    public override Value Evaluate(int id, State state)
    {
        var count = CollectPositions(id, state, out var positions);
        // Objects that don't exist are skipped, so count can be less than the array's length.
        return new(positions, count, ValueType.Vector3);
    }
}
