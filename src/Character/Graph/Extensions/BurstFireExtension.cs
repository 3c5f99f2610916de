using System.Numerics;

namespace ZarnCharacter.Graph.Extensions;

[Extension(ExtensionClass.AimAndFire)]
public sealed class BurstFireExtension : BaseExtension
{
    public Value Target = new(Vector3.Zero);

    /// <summary>Pause before each burst, in seconds.</summary>
    public Value Wait = new(0.25f);

    /// <summary>Duration of a burst, in seconds.</summary>
    public Value Duration = new(1f);

    public override void Update(State state, int layer, ref ExtensionState values)
    {
        if (state.Actor is not { } actor || actor.Weapon.Gun.Alive() is not { } gun)
            return;
        if (!actor.IsArmed)
            actor.InputEquip();
        actor.InputAim(state.GetPosition(Target));
        Bursts.Step(actor, gun, state.Dereference(Wait).Float, state.Dereference(Duration).Float, ref values.Time, ref values.Count);
    }
}
