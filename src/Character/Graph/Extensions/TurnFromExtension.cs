using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Aim)]
public sealed class TurnFromExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);

    public override void Update(State state, int layer, ref ExtensionState values) =>
        state.LookAlong(State.Unit(state.Position - state.GetPosition(Position)));
}
