namespace ZarnCharacter.Graph;

public sealed class ExpressionNode : LayerNode
{
    public BaseExpression? Expression => Attachment as BaseExpression;

    public Value Evaluate(int id, State state) => Expression?.Evaluate(id, state) ?? default;
}
