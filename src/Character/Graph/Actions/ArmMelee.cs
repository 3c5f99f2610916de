namespace ZarnCharacter.Graph.Actions;

[Success("Success"), Failure, Allow(ExtensionClass.Move, ExtensionClass.Crouch, ExtensionClass.Aim)]
public sealed class ArmMelee : ArmingAction
{
    public Value Weapon = new(WeaponType.Fist);

    /// <summary>Whether the melee weapon must be of the given type. Otherwise, any melee weapon will do.</summary>
    public Value GivenTypeOnly = new(false);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        var type = state.Dereference(Weapon).Weapon;
        return Arm(
            state,
            weapon => weapon.RightMelee is { } right && right.Type == type || weapon.LeftMelee is { } left && left.Type == type,
            state.Dereference(GivenTypeOnly).Bool ? null : static weapon => weapon.HasMelee
        );
    }
}
