namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class Turn : TurningAction
{
    public Value Direction = new(Graph.Direction.Forward);

    // Determine the direction once, because it may be relative to where the character looks.
    public override void Enter(State state, int layer, ref ActionState values) => values.Position = state.GetDirection(Direction);

    public override AIResult Update(State state, int layer, ref ActionState values) => Turn(state, values.Position);
}
