namespace ZarnCharacter.Graph.Actions;

/// <summary>Sends the character somewhere, and holds him up when the graph goes on.</summary>
public abstract class MovingAction : BaseAction
{
    public override void Exit(State state, int layer, ref ActionState values) => state.Actor?.InputStopMoving();
}
