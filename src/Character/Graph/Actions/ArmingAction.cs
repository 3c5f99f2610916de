namespace ZarnCharacter.Graph.Actions;

/// <summary>Equips a weapon and waits until it is in the character's hands.</summary>
public abstract class ArmingAction : BaseAction
{
    protected static AIResult Arm(State state, Predicate<WeaponDescription> isBest, Predicate<WeaponDescription>? isGoodEnough)
    {
        if (state.Actor is not { } actor)
            return AIResult.Failure();
        if (!state.FindWeapon(isBest, out var weapon) && !(isGoodEnough is not null && state.FindWeapon(isGoodEnough, out weapon)))
            return AIResult.Failure();
        if (!weapon.IsTheSame(actor.Weapon))
            actor.InputEquip(weapon);
        else
            actor.InputEquip();
        return actor.IsEquipped ? AIResult.Finish() : AIResult.Hold();
    }
}
