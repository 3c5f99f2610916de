/*
 * Limits a number to a range, applying Min before Max.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Clamp : BaseExpression
{
    public Value Value = new(0f);
    public Value Min = new(0f);
    public Value Max = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    /// <summary>
    /// Max wins if the limits are reversed: 5 with a Min of 8 and a Max of 3 gives 3.
    /// </summary>
    public override Value Evaluate(int id, State state) =>
        new(MathF.Min(MathF.Max(state.Dereference(Value).Float, state.Dereference(Min).Float), state.Dereference(Max).Float));
}
