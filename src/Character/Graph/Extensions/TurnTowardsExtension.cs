using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Aim)]
public sealed class TurnTowardsExtension : BaseExtension
{
    public Value Position = new(Vector3.Zero);

    public override void Update(State state, int layer, ref ExtensionState values) => state.Actor?.InputLook(state.GetPosition(Position));
}
