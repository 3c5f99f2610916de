/*
 * Both comparisons pick the field that the type uses, and pass themselves to AreSame for arrays,
 * so nested elements follow the same rule as the outer value.
 */
namespace ZarnCharacter.Graph;

/// <remarks>
/// Expressions use <see cref="IsEqual"/>, which compares numbers exactly. <see cref="Equals(Value)"/> tolerates rounding errors, and is
/// used to remove values from an array.
/// </remarks>
public partial record struct Value
{
    /// <summary>
    /// Limit for a squared distance, so vectors count as the same up to about 0.00001 apart.
    /// </summary>
    const float SameVector = 9.9999994e-11f;
    const float Near = 0.001f;

    /// <summary>Compares references by their ID, without evaluating them.</summary>
    public readonly bool IsEqual(in Value other)
    {
        // A reference to item 5 equals only another reference to item 5, whatever the types or
        // stored constants are.
        if (ID > 0 || other.ID > 0)
            return ID == other.ID;
        if (Type != other.Type)
            return false;
        return Type switch
        {
            ValueType.Unknown => IsSameVector(other) && SceneObject == other.SceneObject && ReferenceEquals(Array, other.Array),
            ValueType.Float => Float == other.Float,
            ValueType.Vector2 or ValueType.Vector3 => IsSameVector(other),
            ValueType.Boolean => Bool == other.Bool,
            ValueType.SceneObject or ValueType.SoundClip => Object == other.Object,
            ValueType.Text => Text == other.Text,
            ValueType.Array => AreSame(other, static (a, b) => a.IsEqual(b)),
            _ => Int == other.Int,
        };
    }

    readonly bool IsSameVector(in Value other) => (Vector - other.Vector).LengthSquared() < SameVector;

    /// <summary>
    /// Count can exceed the length of an array, and Elements is cut to fit. With a Count of 3 on
    /// both sides but arrays of 3 and 2 elements, the second length check prevents reading past the
    /// shorter one.
    /// </summary>
    readonly bool AreSame(in Value other, Func<Value, Value, bool> isSame)
    {
        if (Count != other.Count)
            return false;
        var mine = Elements;
        var others = other.Elements;
        if (mine.Length != others.Length)
            return false;
        for (var i = 0; i < mine.Length; i++)
            if (!isSame(mine[i], others[i]))
                return false;
        return true;
    }

    /// <summary>
    /// The record's == and != operators use this too, so they treat 1 and 1.0005 as equal, while
    /// IsEqual doesn't.
    /// </summary>
    public readonly bool Equals(Value other) =>
        Type == other.Type
        && Type switch
        {
            ValueType.Unknown => false,
            ValueType.Float => eq(Vector.X, other.Vector.X),
            ValueType.Vector2 or ValueType.Vector3 => eq(Vector.X, other.Vector.X)
                && eq(Vector.Y, other.Vector.Y)
                && eq(Vector.Z, other.Vector.Z),
            ValueType.Boolean => Bool == other.Bool,
            ValueType.SceneObject or ValueType.SoundClip => Object == other.Object,
            ValueType.Text => Text == other.Text,
            ValueType.Array => AreSame(other, static (a, b) => a.Equals(b)),
            _ => Int == other.Int,
        };

    /// <summary>Uses only the type, because numbers that are almost equal need the same hash code.</summary>
    public override readonly int GetHashCode() => (int)Type;

    /// <summary>
    /// The limit is inclusive. NaN equals nothing, and neither do two equal infinities, because
    /// their difference is NaN.
    /// </summary>
    public static bool eq(float a, float b) => MathF.Abs(a - b) <= Near;
}
