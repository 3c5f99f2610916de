/*
 * Asks the actor to unequip on each update and holds until IsUnequipped is true; without an actor
 * it finishes at once.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.Move, ExtensionClass.Crouch)]
public sealed class Disarm : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Actor?.InputUnequip();
        return state.Actor is { IsUnequipped: false } ? AIResult.Hold() : AIResult.Finish();
    }
}
