/*
 * Requests a melee attack on each update while the weapon has melee; otherwise, or without an
 * actor, it fails.
 */
namespace ZarnCharacter.Graph.Actions;

[Failure("Can't"), Allow(ExtensionClass.Move)]
public sealed class Hit : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { Weapon.HasMelee: true } actor)
            return AIResult.Failure();
        actor.InputMelee();
        return AIResult.Hold();
    }
}
