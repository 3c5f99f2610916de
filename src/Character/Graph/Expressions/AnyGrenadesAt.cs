/*
 * Goes through GrenadeList and stops at the first grenade whose own explosion radius reaches the
 * position.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Whether the position is within a grenade's explosion radius.</summary>
public sealed class AnyGrenadesAt : BaseExpression
{
    public Value Position = new(Vector3.Zero);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        var position = state.GetPosition(Position);
        // The comparison is strict: with a radius of 5, a distance of 4.9 counts but exactly 5
        // doesn't.
        for (var i = 0; i < GrenadeList.Count; i++)
            if (Vector3.Distance(GrenadeList.Get(i).Transform.Position, position) < GrenadeList.Get(i).ExplosionRadius)
                return new(true);
        return new(false);
    }
}
