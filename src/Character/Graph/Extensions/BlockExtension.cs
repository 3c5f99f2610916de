namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.Fire)]
public sealed class BlockExtension : BaseExtension
{
    public override void Update(State state, int layer, ref ExtensionState values)
    {
        if (state.Actor is not { Weapon.HasMelee: true } actor)
            return;
        if (actor.IsArmed)
            actor.InputBlock();
        else
            actor.InputEquip();
    }
}
