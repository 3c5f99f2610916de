namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Aim)]
public sealed class TurnExtension : BaseExtension
{
    public Value Direction = new(Graph.Direction.Forward);

    public override void Update(State state, int layer, ref ExtensionState values) => state.LookAlong(state.GetDirection(Direction));
}
