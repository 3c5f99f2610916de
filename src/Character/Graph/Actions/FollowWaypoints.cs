/*
 * Leads the character round the points of the Waypoints component on its own object, starting at
 * the nearest one and wrapping after the last. Enter stores the component and the index; each
 * Update either moves towards the current point or waits there for its Pause before advancing.
 */
namespace ZarnCharacter.Graph.Actions;

[Failure("None"), Allow(ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class FollowWaypoints : MovingAction
{
    const float Near = 0.65f;

    public Value Facing = new(CharacterFacing.Front);

    public override void Enter(State state, int layer, ref ActionState values)
    {
        values.Waypoints = state.Object?.GetComponent<Waypoints>();
        values.Index = values.Waypoints?.FindNearest(state.Position) ?? 0;
    }

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (values.Waypoints.Alive()?.Points is not { Length: > 0 } points)
            return AIResult.Failure();
        var point = points[values.Index % points.Length];
        // Height is ignored, so a point above or below the character's own position still counts
        // as reached.
        if (((point.Position - state.Position) with { Y = 0f }).Length() > Near)
        {
            state.Face(Facing);
            state.Actor?.InputMoveTo(point.Position, point.Run ? 1f : 0.5f);
            return AIResult.Hold();
        }
        state.Actor?.InputStopMoving();
        // Time grows only while the character is near the point. A lone point has no successor, so
        // the action keeps holding there.
        if ((values.Time += Time.Delta) < point.Pause || points.Length == 1)
            return AIResult.Hold();
        values.Index = (values.Index + 1) % points.Length;
        values.Time = 0f;
        return AIResult.Hold();
    }
}
