namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Crouch)]
public sealed class CrouchExtension : BaseExtension
{
    public override void Update(State state, int layer, ref ExtensionState values) => state.Actor?.InputCrouch();
}
