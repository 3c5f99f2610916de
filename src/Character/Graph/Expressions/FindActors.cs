/*
 * Searches for actors through state.FindActors and returns their scene objects as an array. By
 * default it looks for living actors of all teams around the character, leaving out the character
 * itself.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class FindActors : BaseExpression
{
    public Value Position = Value.Builtin(BuiltinValue.SelfPosition);
    public Value Radius = new(30f);
    public Value Team = new(ActorTeam.All);
    public Value IncludeDead = new(false);
    public Value IncludeSelf = new(false);

    public override ValueType GetReturnType(Brain brain) => ValueType.Array;

    public override Value Evaluate(int id, State state)
    {
        var found = state.FindActors(
            state.GetPosition(Position),
            state.Dereference(Radius).Float,
            state.Dereference(Team).Team,
            state.Dereference(IncludeDead).Bool,
            state.Dereference(IncludeSelf).Bool
        );
        // The array is the one that the state keeps for this ID, so it must hold no more than this
        // evaluation's result.
        var array = state.GetArray(id, found.Length);
        for (var i = 0; i < found.Length; i++)
            array[i] = new(found[i].SceneObject);
        return new(array, found.Length, ValueType.SceneObject);
    }
}
