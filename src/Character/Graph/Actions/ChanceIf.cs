namespace ZarnCharacter.Graph.Actions;

[Success("Yes"), Failure("No"), Immediate]
public sealed class ChanceIf : BaseAction
{
    public Value Fraction = new(0.5f);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Expressions.Chance.Draw(state, Fraction) ? AIResult.Success() : AIResult.Failure();
}
