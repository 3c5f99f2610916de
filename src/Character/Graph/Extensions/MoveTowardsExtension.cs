using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Move)]
public sealed class MoveTowardsExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);
    public Value Speed = new(CharacterSpeed.Walk);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        state.Move(State.Unit(state.GetPosition(Position) - state.Position), Speed);
}
