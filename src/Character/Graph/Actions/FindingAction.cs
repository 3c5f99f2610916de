using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

/// <summary>Finds objects, and returns all of them, the closest one, and their average position.</summary>
public abstract class FindingAction : BaseAction
{
    const int MinArrayLength = 8;

    /// <summary>Returns the current node's own array, with at least this many elements.</summary>
    protected static Value[] ArrayOf(State state, int layer, int minLength) =>
        state.GetArray(state.GetCurrentNode(layer), Math.Max(minLength, MinArrayLength));

    protected static AIResult Result(State state, Value[] array, int count)
    {
        if (count == 0)
            return AIResult.Failure();
        var (sum, closest) = (Vector3.Zero, array[0]);
        foreach (ref readonly var one in array.AsSpan(0, count))
        {
            var position = state.GetPosition(one);
            sum += position;
            if (Vector3.DistanceSquared(position, state.Position) < Vector3.DistanceSquared(state.GetPosition(closest), state.Position))
                closest = one;
        }
        return AIResult.Success(new Value(array, count, ValueType.SceneObject), closest, new Value(sum / count));
    }
}
