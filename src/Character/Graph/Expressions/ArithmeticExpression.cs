using System.Numerics;

namespace ZarnCharacter.Graph.Expressions;

/// <summary>Calculates with numbers and vectors. The result has the type of the widest operand.</summary>
public abstract class ArithmeticExpression : ListExpression
{
    public override ValueType GetReturnType(Brain brain) =>
        Values.Aggregate(ValueType.Float, (widest, value) => Wider(widest, brain.GetValueType(value)));

    protected static ValueType Wider(ValueType one, ValueType other) =>
        other is ValueType.Vector2 or ValueType.Vector3 && other > one ? other : one;

    /// <summary>Reads a vector, or a number that applies to all three components. Returns false for other types.</summary>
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
