namespace ZarnCharacter.Graph;

/// <summary>Calculates a value whenever it is read.</summary>
public abstract class BaseExpression
{
    /// <param name="id">ID of the expression's node. Arrays that the expression returns are stored under this ID.</param>
    public abstract Value Evaluate(int id, State state);

    public abstract ValueType GetReturnType(Brain brain);

    /// <summary>Operator to write between two arguments, such as "+". If null, the expression's name is written in front of them.</summary>
    protected virtual string? Sign => null;

    public virtual string GetText(Brain brain)
    {
        var (name, kind) = (GetType().Name, AttachmentKind.Of(this));
        if (kind.ListOf(this) is not { } list)
            return $"{name}({string.Join(", ", kind.ValuesOf(this).Select(value => value.GetText(brain)))})";
        return list switch
        {
            [] => $"{name}()",
            [var only] => only.GetText(brain),
            [var a, var b] => Sign is { } sign
                ? $"{a.GetText(brain)} {sign} {b.GetText(brain)}"
                : $"{name}({a.GetText(brain)}, {b.GetText(brain)})",
            _ => $"{name}(...)",
        };
    }
}
