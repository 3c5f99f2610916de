namespace ZarnCharacter.Graph.Expressions;

public sealed class Subtract : ArithmeticExpression
{
    protected override string Sign => "-";

    public override Value Evaluate(int id, State state)
    {
        if (Values.Length == 0)
            return new(0f);
        var first = state.Dereference(Values[0]);
        var (rest, type) = (first.Vector, Wider(ValueType.Float, first.Type));
        foreach (var value in Values.AsSpan(1))
            if (state.Dereference(value) is var known && TryRead(known, 0f, out var one))
                (rest, type) = (rest - one, Wider(type, known.Type));
        return Result(rest, type);
    }
}
