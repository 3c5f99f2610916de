/*
 * Searches an array from the start for an equal element; Contains relies on the same Find.
 */
namespace ZarnCharacter.Graph.Expressions;

/// <summary>Returns the index of a value in an array, or -1.</summary>
public sealed class IndexOf : BaseExpression
{
    public Value Value;
    public Value Array = Graph.Value.Empty(ValueType.Array);

    public override ValueType GetReturnType(Brain brain) => ValueType.Float;

    public override Value Evaluate(int id, State state) => new((float)Find(state, Value, Array));

    /// <summary>
    /// The value and the array are dereferenced once, but elements are compared as stored. The
    /// first match wins, so looking for 5 in 3, 5, 5 gives 1.
    /// </summary>
    internal static int Find(State state, in Value value, in Value array)
    {
        var wanted = state.Dereference(value);
        var elements = state.Dereference(array).Elements;
        for (var i = 0; i < elements.Length; i++)
            if (elements[i].IsEqual(wanted))
                return i;
        return -1;
    }
}
