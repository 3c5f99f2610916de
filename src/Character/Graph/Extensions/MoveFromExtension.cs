using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MoveFromExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);
    public Value Speed = new(CharacterSpeed.Walk);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        state.Move(State.Unit(state.Position - state.GetPosition(Position)), Speed);
}
