/*
 * Succeeds at random with the given probability; ChanceConditional uses the same Draw.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Chance : BaseExpression
{
    public Value Fraction = new(0.5f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state) => new(Draw(state, Fraction));

    /// <summary>
    /// Adding float.Epsilon lifts a draw of 0 above zero, so a fraction of 0 never succeeds, while
    /// 1 always does.
    /// </summary>
    internal static bool Draw(State state, in Value fraction) =>
        Game.Random.NextSingle() + float.Epsilon <= state.Dereference(fraction).Float;
}
