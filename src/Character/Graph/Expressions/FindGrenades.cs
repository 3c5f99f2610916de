/*
 * Returns the scene objects of all grenades whose distance from a position is at most the radius.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class FindGrenades : BaseExpression
{
    public Value Position = Value.Builtin(BuiltinValue.SelfPosition);
    public Value Radius = new(3f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Array;

    public override Value Evaluate(int id, State state)
    {
        var (position, radius, count) = (state.GetPosition(Position), state.Dereference(Radius).Float, 0);
        // Sized for the case that every grenade is in range, so the loop can't write past the end.
        var array = state.GetArray(id, GrenadeList.Count);
        for (var i = 0; i < GrenadeList.Count; i++)
            if (Vector3.Distance(GrenadeList.Get(i).Transform.Position, position) <= radius)
                array[count++] = new(GrenadeList.Get(i).SceneObject);
        // Only the first count entries were filled by this search, so the count must go with the
        // array.
        return new(array, count, ValueType.SceneObject);
    }
}
