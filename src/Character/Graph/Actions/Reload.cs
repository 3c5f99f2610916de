/*
 * Requests a reload and holds until the gun is fully loaded. It fails without an actor or a live
 * gun, or when the gun can't load.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Can't"), Allow(ExtensionClass.Move, ExtensionClass.Crouch, ExtensionClass.Aim)]
public sealed class Reload : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || actor.Weapon.Gun.Alive() is not { } gun)
            return AIResult.Failure();
        // Checked before IsFullyLoaded, so the action doesn't finish while a reload is still
        // running.
        if (actor.IsReloading)
            return AIResult.Hold();
        if (gun.IsFullyLoaded)
            return AIResult.Finish();
        if (!gun.CanLoad)
            return AIResult.Failure();
        actor.InputReload();
        return AIResult.Hold();
    }
}
