using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.AimAndFire)]
public sealed class FireExtension : BaseExtension
{
    public Value Target = new(Vector3.Zero);

    public override void Update(State state, int layer, ref ExtensionState values)
    {
        if (state.Actor is not { Weapon.Gun: not null } actor)
            return;
        if (!actor.IsArmed)
        {
            actor.InputEquip();
            return;
        }
        actor.InputAim(state.GetPosition(Target));
        actor.InputFireAvoidFriendly();
    }
}
