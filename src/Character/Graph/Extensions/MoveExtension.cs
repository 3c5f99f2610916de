namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MoveExtension : BaseExtension
{
    public Value Direction = new(Graph.Direction.Forward);
    public Value Speed = new(CharacterSpeed.Walk);

    public override void Update(State state, int layer, ref ExtensionState values) => state.Move(state.GetDirection(Direction), Speed);
}
