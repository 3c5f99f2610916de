using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>
/// Returns the first point at which the line from origin to target hits something, or the target if nothing is in the way.
/// </summary>
public sealed class Raycast : BaseExpression
{
    public Value Origin = new(Vector3.Zero);
    public Value Target = new(Vector3.Zero);

    /// <summary>Start of the ray, in meters from the origin. Anything closer is ignored.</summary>
    public Value MinDistance = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Vector3;

    public override Value Evaluate(int id, State state)
    {
        var (from, to) = (state.GetPosition(Origin), state.GetPosition(Target));
        var direction = State.Unit(to - from);
        var skipped = state.Dereference(MinDistance).Float;
        var left = Vector3.Distance(from, to) - skipped;
        return new(
            left > 0f && Physics.Raycast(from + direction * skipped, direction, out var hit, left, AIUtil.Geometry) ? hit.Point : to
        );
    }
}
