namespace ZarnCharacter.Graph.Actions;

/// <summary>Moves the character, and stops it when the graph leaves the node.</summary>
public abstract class MovingAction : BaseAction
{
    public override void Exit(State state, int layer, ref ActionState values) => state.Actor?.InputStopMoving();
}
