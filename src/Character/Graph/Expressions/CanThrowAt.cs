/*
 * Tells whether a grenade thrown by the character would end near enough to the target, by
 * calculating its path and measuring from the last point.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class CanThrowAt : BaseExpression
{
    /// <summary>
    /// Reused by each evaluation, so only the first count points belong to the current path.
    /// </summary>
    readonly Vector3[] path = new Vector3[128];

    public Value Target = new(Vector3.Zero);
    public Value ExplosionRadius = new(2f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        if (state.Actor?.Motor is not { } motor)
            return new(false);
        var target = state.GetPosition(Target);
        var origin = GrenadePath.Origin(motor, Util.HorizontalAngle(target - state.Position));
        var count = GrenadePath.Calculate(path, origin, target, motor.Grenade.MaxVelocity, motor.Grenade.Gravity, motor.Grenade.Step);
        // The count is checked first because path[count - 1] would be out of range for an empty
        // path.
        return new(count > 0 && Vector3.Distance(path[count - 1], target) < state.Dereference(ExplosionRadius).Float);
    }
}
