/*
 * Feeds an event built by the inherited Make into the character's own state, marked as not heard,
 * and succeeds at once.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class GenerateEvent : SendingAction
{
    public AIEvent Event = AIEvent.Investigate;

    public override AIEvent GetEvent(Brain brain) => Event;

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Feed(Make(state, Event), isHeard: false);
        return AIResult.Success();
    }
}
