using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Can't"), Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class BurstFire : BaseAction
{
    public Value Target = new(Vector3.Zero);

    /// <summary>Number of bursts, not counting the first.</summary>
    public Value Count = new(3f);

    /// <summary>Pause before each burst, in seconds.</summary>
    public Value Wait = new(0.25f);

    /// <summary>Duration of a burst, in seconds.</summary>
    public Value Duration = new(1f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (
            state.Actor is not { } actor
            || actor.Weapon.Gun.Alive() is not { } gun
            || gun is { LoadedBulletsLeft: <= 0, CanLoad: false } && !actor.IsReloading
        )
            return AIResult.Failure();
        actor.InputAim(state.GetPosition(Target));
        Bursts.Step(actor, gun, state.Dereference(Wait).Float, state.Dereference(Duration).Float, ref values.Time, ref values.Count);
        return state.Dereference(Count).Int < values.Count / 2 ? AIResult.Finish() : AIResult.Hold();
    }
}
