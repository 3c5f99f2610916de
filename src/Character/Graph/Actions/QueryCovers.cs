/*
 * Collects the covers within Distance and returns their scene objects, the closest of them and
 * their average position, or Failure if there are none.
 */
namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("Array", ValueType.Array), SuccessParameter("Closest", ValueType.SceneObject)]
[SuccessParameter("Average Position", ValueType.Vector3), Failure("None")]
[Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class QueryCovers : FindingAction
{
    public Value Distance = new(30f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var buffer = new CoverBuffer();
        var found = CoverBuffer.Find(state.Position, state.Dereference(Distance).Float, buffer);
        var array = ArrayOf(state, layer, found.Length);
        for (var i = 0; i < found.Length; i++)
            array[i] = new(found[i].SceneObject);
        // The count goes along because the array can be longer than the number of covers found.
        return Result(state, array, found.Length);
    }
}
