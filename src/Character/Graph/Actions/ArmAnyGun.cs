namespace ZarnCharacter.Graph.Actions;

[Success("Success"), Failure, Allow(ExtensionClass.Move, ExtensionClass.Crouch, ExtensionClass.Aim)]
public sealed class ArmAnyGun : ArmingAction
{
    public override AIResult Update(State state, int layer, ref ActionState values) =>
        Arm(state, static weapon => weapon.Gun is not null, null);
}
