/*
 * Keeps aiming at Target and fires while the gun has bullets. It holds until the graph leaves the
 * node, and fails only without an actor or a live gun.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Failure("Can't"), Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class Fire : BaseAction
{
    public Value Target = new(Vector3.Zero);
    public Value AutoReload = new(true);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || actor.Weapon.Gun.Alive() is not { } gun)
            return AIResult.Failure();
        actor.InputAim(state.GetPosition(Target));
        // An empty gun is reloaded only if AutoReload is set and no reload is running; otherwise
        // the character just aims.
        if (gun.LoadedBulletsLeft > 0)
            actor.InputFireAvoidFriendly();
        else if (state.Dereference(AutoReload).Bool && !actor.IsReloading)
            actor.InputReload();
        return AIResult.Hold();
    }
}
