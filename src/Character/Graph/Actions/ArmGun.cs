namespace ZarnCharacter.Graph.Actions;

[Success("Success"), Failure, Allow(ExtensionClass.Move, ExtensionClass.Crouch, ExtensionClass.Aim)]
public sealed class ArmGun : ArmingAction
{
    public Value Weapon = new(WeaponType.Rifle);

    /// <summary>Whether the gun must be of the given type. Otherwise, any gun will do.</summary>
    public Value GivenTypeOnly = new(false);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var type = state.Dereference(Weapon).Weapon;
        return Arm(
            state,
            weapon => weapon.Gun is { } gun && gun.Type == type,
            state.Dereference(GivenTypeOnly).Bool ? null : static weapon => weapon.Gun is not null
        );
    }
}
