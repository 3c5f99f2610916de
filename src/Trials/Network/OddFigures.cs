using System.Numerics;
using System.Reflection;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Generates values that a modified client may write into its messages: missing, infinite, huge, negative, or somebody else's.
/// </summary>
sealed class OddFigures(Random random)
{
    const int LongText = 60_000;

    static readonly double[] numbers =
    [
        0.0,
        1.0,
        -1.0,
        0.5,
        30.0,
        -300.0,
        1e18,
        -3e38,
        3e38,
        double.NaN,
        double.PositiveInfinity,
        double.NegativeInfinity,
    ];

    /// <summary>Positions of other players' objects.</summary>
    public List<Vector3> Places { get; } = [];

    /// <summary>IDs of all shared objects.</summary>
    public List<uint> Objects { get; } = [];

    /// <summary>IDs of other players.</summary>
    public List<string> PlayerIds { get; } = [];

    public double Number() => One(numbers);

    public Vector3 Place() =>
        Places.Count > 0 && random.Next(2) == 0 ? One(Places) : new((float)Number(), (float)Number(), (float)Number());

    public void Write(NetworkWriter message, Type type)
    {
        if (type == typeof(float))
            message.Write((float)Number());
        else if (type == typeof(double))
            message.Write(Number());
        else if (type == typeof(bool))
            message.Write(random.Next(2) == 0);
        else if (type == typeof(int))
            message.WriteCompact((int)Math.Clamp(Number(), int.MinValue, int.MaxValue));
        else if (type == typeof(uint) || type.IsSubclassOf(typeof(EngineObject)))
            message.WriteCompact((ulong)Any(Objects));
        else if (type == typeof(Vector3))
            message.Write(Place());
        else if (type == typeof(Guid))
            message.Write(Guid.NewGuid());
        else if (type == typeof(string))
            message.Write(Text());
        else if (type.IsEnum)
            message.WriteCompact((ulong)random.Next(1024));
        else
            foreach (var field in RecordField.FieldsOf(type))
                Write(message, field.FieldType);
    }

    public string? Text() =>
        random.Next(5) switch
        {
            0 => null,
            1 => "",
            2 => new string('x', LongText),
            _ => Any(PlayerIds) ?? "\0<b>",
        };

    T? Any<T>(List<T> some) => some.Count > 0 ? One(some) : default;

    T One<T>(IReadOnlyList<T> some) => some[random.Next(some.Count)];
}
