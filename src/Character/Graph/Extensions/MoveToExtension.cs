using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MoveToExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);
    public Value Speed = new(CharacterSpeed.Walk);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        state.Actor?.InputMoveTo(state.GetPosition(Position), state.MagnitudeOf(Speed));

    public override void End(State state, int layer, ref ExtensionState values) => state.Actor?.InputStopMoving();
}
