/*
 * Picks one of two values through Chance.Draw and dereferences only that one; the reported type
 * comes from IfGreater alone.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class ChanceConditional : BaseExpression
{
    /// <summary>Probability of returning <see cref="IfGreater"/>, from 0 to 1.</summary>
    public Value Chance = new(0.5f);

    public Value IfGreater;
    public Value IfLesser;

    public override ValueType GetReturnType(Brain brain) => brain.GetValueType(IfGreater);

    /// <summary>
    /// The qualifier is needed because Chance alone means the field here, not the class.
    /// </summary>
    public override Value Evaluate(int id, State state) => state.Dereference(Expressions.Chance.Draw(state, Chance) ? IfGreater : IfLesser);
}
