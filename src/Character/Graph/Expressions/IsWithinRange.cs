/*
 * Tells whether the character's distance from a position lies between Min and Max, with both
 * limits included.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

public sealed class IsWithinRange : BaseExpression
{
    public Value Position = new(Vector3.Zero);
    public Value Min = new(0f);
    /// <summary>
    /// With both defaults at 0, only a distance of exactly 0 fits.
    /// </summary>
    public Value Max = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        var distance = Vector3.Distance(state.Position, state.GetPosition(Position));
        return new(distance >= state.Dereference(Min).Float && distance <= state.Dereference(Max).Float);
    }
}
