using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>
/// A constant, or a reference that is evaluated whenever it is read: to a variable, an expression, or a fact about the character.
/// </summary>
public partial record struct Value
{
    public ValueType Type;

    /// <summary>0 for a constant, positive for an item of the graph, negative for a <see cref="BuiltinValue"/>.</summary>
    public int ID;

    /// <summary>X also stores numbers, Booleans, members of enumerations, and the length of an array.</summary>
    public Vector3 Vector;

    /// <summary>An object or a sound.</summary>
    public EngineObject? Object;

    public string? Text;

    /// <summary>May be longer than <see cref="Count"/>.</summary>
    public Value[]? Array;

    /// <summary>Type of the array's elements.</summary>
    public ValueType SubType;

    public Value(Vector3 vector, ValueType type) => (Vector, Type) = (vector, type);

    public Value(Vector3 vector)
        : this(vector, ValueType.Vector3) { }

    public Value(SceneObject? thing) => (Object, Type) = (thing, ValueType.SceneObject);

    public Value(AudioClip? clip) => (Object, Type) = (clip, ValueType.SoundClip);

    public Value(string text) => (Text, Type) = (text, ValueType.Text);

    public Value(Value[] array, int count, ValueType elements)
    {
        Array = array;
        Vector = new(count, 0f, 0f);
        SubType = elements;
        Type = ValueType.Array;
    }

    public Value(float x, float y)
        : this(new Vector3(x, y, 0f), ValueType.Vector2) { }

    public Value(float number)
        : this(number, ValueType.Float) { }

    public Value(bool truth)
        : this(truth ? 1f : 0f, ValueType.Boolean) { }

    public Value(Direction direction)
        : this((int)direction, ValueType.RelativeDirection) { }

    public Value(CharacterSpeed speed)
        : this((int)speed, ValueType.Speed) { }

    public Value(CharacterFacing facing)
        : this((int)facing, ValueType.Facing) { }

    public Value(ActorTeam team)
        : this((int)team, ValueType.Team) { }

    public Value(WeaponType weapon)
        : this((int)weapon, ValueType.Weapon) { }

    Value(float x, ValueType type)
        : this(new Vector3(x, 0f, 0f), type) { }

    public static Value Variable(ValueType type, int id) => new() { Type = type, ID = id };

    public static Value Builtin(BuiltinValue fact) => new() { ID = -(int)fact };

    /// <summary>Creates the default value of a type, such as 0 or null.</summary>
    public static Value Empty(ValueType type) => new() { Type = type };

    public readonly bool IsConstant => ID == 0;

    public bool Bool
    {
        readonly get => Int != 0;
        set => Vector.X = value ? 1f : 0f;
    }

    /// <summary>Truncated toward zero. Positive infinity becomes the smallest integer.</summary>
    public int Int
    {
        readonly get => float.IsPositiveInfinity(Vector.X) ? int.MinValue : (int)Vector.X;
        set => Vector.X = value;
    }

    public int Count
    {
        readonly get => Int;
        set => Int = value;
    }

    public float Float
    {
        readonly get => Vector.X;
        set => Vector.X = value;
    }

    public Vector2 Vector2
    {
        readonly get => new(Vector.X, Vector.Y);
        set => Vector = new(value, 0f);
    }

    public Vector3 Vector3
    {
        readonly get => Vector;
        set => Vector = value;
    }

    public Direction Direction
    {
        readonly get => (Direction)Int;
        set => Int = (int)value;
    }

    public CharacterSpeed Speed
    {
        readonly get => (CharacterSpeed)Int;
        set => Int = (int)value;
    }

    public CharacterFacing Facing
    {
        readonly get => (CharacterFacing)Int;
        set => Int = (int)value;
    }

    public ActorTeam Team
    {
        readonly get => (ActorTeam)Int;
        set => Int = (int)value;
    }

    public WeaponType Weapon
    {
        readonly get => (WeaponType)Int;
        set => Int = (int)value;
    }

    public SceneObject? SceneObject
    {
        readonly get => (Object as SceneObject).Alive();
        set => Object = value;
    }

    public AudioClip? SoundClip
    {
        readonly get => (Object as AudioClip).Alive();
        set => Object = value;
    }

    /// <summary>The array's elements up to <see cref="Count"/>.</summary>
    public readonly ReadOnlySpan<Value> Elements => Array is { } array ? array.AsSpan(0, Math.Clamp(Count, 0, array.Length)) : default;

    /// <summary>Appends a value, and enlarges the array if necessary.</summary>
    public static void Add(ref Value[]? array, ref int count, Value value)
    {
        if (array is null)
            array = new Value[1];
        else if (count >= array.Length)
            System.Array.Resize(ref array, array.Length + 1);
        else
        {
            array[count++] = value;
            return;
        }
        array[^1] = value;
        count = array.Length;
    }
}
