/*
 * Scales a random fraction to the range from Min to Max; a draw of 0.25 between 2 and 10 gives 4.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class Random : BaseExpression
{
    public Value Min = new(0f);
    public Value Max = new(0f);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state)
    {
        var (min, max) = (state.Dereference(Min).Float, state.Dereference(Max).Float);
        // Game.Random is the shared generator; Random alone would mean this class.
        return new(min + Game.Random.NextSingle() * (max - min));
    }
}
