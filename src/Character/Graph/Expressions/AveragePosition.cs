/*
 * Averages the positions that CollectPositions stores for the existing objects; if there are none,
 * the result is the zero vector.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class AveragePosition : ObjectsExpression
{
    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state)
    {
        var (count, sum) = (CollectPositions(id, state, out var positions), Vector3.Zero);
        for (var i = 0; i < count; i++)
            sum += positions[i].Vector;
        return new(count == 0 ? default : sum / count);
    }
}
