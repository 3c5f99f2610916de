using System.Reflection;

namespace ContentTests;

/// <summary>Somewhere a text can be while the program runs.</summary>
abstract record Place
{
    public sealed record Literal(string Text) : Place;

    public sealed record Parameter(Module Module, int Method, int Index) : Place;

    public sealed record Local(Module Module, int Method, int Index) : Place;

    public sealed record Result(Module Module, int Method) : Place;

    public sealed record Field(Module Module, int Token) : Place;

    /// <summary>An array, list or tuple created at this point of a method.</summary>
    public sealed record Container(Module Module, int Method, int Offset) : Place;

    /// <summary>A method used as a value, like a lambda.</summary>
    public sealed record Function(MethodBase Method) : Place;

    /// <summary>One item of a tuple.</summary>
    public sealed record Item(Place Tuple, string Name) : Place
    {
        public int Depth => Tuple is Item inner ? inner.Depth + 1 : 1;
    }
}
