/*
 * Searches the covers within MaxDistance through the inherited Find and returns the closest free
 * one with its position, or Failure.
 */
namespace ZarnCharacter.Graph.Actions;

[Success("Found"), SuccessParameter("Object", ValueType.SceneObject), SuccessParameter("Position", ValueType.SceneObject)]
[Failure("Failed"), Immediate]
public sealed class FindClosestCover : FindCoverAction
{
    public Value MaxDistance = new(30f);

    /// <summary>Minimum distance to other actors, in meters.</summary>
    public Value TakenThreshold = new(2f);

    /// <summary>
    /// The filter accepts each candidate, so only Consider and the distance decide.
    /// </summary>
    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Find(state, state.Dereference(MaxDistance).Float, state.Dereference(TakenThreshold).Float, static (_, _, _) => true);
}
