namespace ZarnCharacter.Graph;

/// <summary>Works a value out whenever somebody reads it.</summary>
public abstract class BaseExpression
{
    /// <param name="id">Its node's: arrays that it answers are kept under it.</param>
    public abstract Value Evaluate(int id, State state);
    public abstract ValueType GetReturnType(Brain brain);

    /// <summary>Between two arguments, in place of the name before them.</summary>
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
