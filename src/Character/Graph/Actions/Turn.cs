namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class Turn : TurningAction
{
    public Value Direction = new(Graph.Direction.Forward);

    /// <summary>"Right" means right of where it looked at first.</summary>
    public override void Enter(State state, int layer, ref ActionState values) => values.Position = state.GetDirection(Direction);

    public override AIResult Update(State state, int layer, ref ActionState values) => Turn(state, values.Position);
}
