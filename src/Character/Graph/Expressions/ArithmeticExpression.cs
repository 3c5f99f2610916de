using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Counts with numbers and vectors; the widest of them says what the result is.</summary>
public abstract class ArithmeticExpression : ListExpression
{
    public override ValueType GetReturnType(Brain brain) =>
        Values.Aggregate(ValueType.Float, (widest, value) => Wider(widest, brain.GetValueType(value)));

    protected static ValueType Wider(ValueType one, ValueType other) =>
        other is ValueType.Vector2 or ValueType.Vector3 && other > one ? other : one;

    /// <summary>A number stands for all three of its components; other kinds for nothing.</summary>
    protected static bool TryRead(in Value value, float rest, out Vector3 vector)
    {
        vector = value.Type switch
        {
            ValueType.Float => new(value.Float),
            ValueType.Vector2 => new(value.Vector.X, value.Vector.Y, rest),
            _ => value.Vector,
        };
        return value.Type is ValueType.Float or ValueType.Vector2 or ValueType.Vector3;
    }

    protected static Value Result(Vector3 vector, ValueType type) =>
        new(
            type switch
            {
                ValueType.Float => new(vector.X, 0f, 0f),
                ValueType.Vector2 => vector with { Z = 0f },
                _ => vector,
            },
            type
        );
}
