using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Aim)]
public sealed class AimExtension : BaseExtension
{
    public Value Target = new(Vector3.Zero);

    public override void Update(State state, int layer, ref ExtensionState values) => state.Actor?.InputAim(state.GetPosition(Target));
}
