/*
 * Collects the actors of a team within Distance, leaving out the character itself, and returns
 * them with the closest one and their average position. The inherited Result computes the last two
 * and gives Failure when the count is zero.
 */
namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("Array", ValueType.Array), SuccessParameter("Closest", ValueType.SceneObject)]
[SuccessParameter("Average Position", ValueType.Vector3), Failure("None")]
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class QueryActors : FindingAction
{
    public Value Team = new(ActorTeam.All);
    public Value Distance = new(30f);
    public Value IncludeDead = new(false);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var found = state.FindActors(
            state.Position,
            state.Dereference(Distance).Float,
            state.Dereference(Team).Team,
            state.Dereference(IncludeDead).Bool,
            includesSelf: false
        );
        // The node's array has at least 8 elements, so with 3 actors found only the count tells
        // which ones are valid.
        var array = ArrayOf(state, layer, found.Length);
        for (var i = 0; i < found.Length; i++)
            array[i] = new(found[i].SceneObject);
        return Result(state, array, found.Length);
    }
}
