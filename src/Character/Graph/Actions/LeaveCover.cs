/*
 * Tells the actor, if there is one, to leave cover and finishes in the same update.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class LeaveCover : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Actor?.InputLeaveCover();
        return AIResult.Finish();
    }
}
