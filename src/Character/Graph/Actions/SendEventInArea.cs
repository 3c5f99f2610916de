/*
 * Builds the chosen event with the inherited Make and passes it to SendAround, whose result
 * becomes the action's own.
 */
namespace ZarnCharacter.Graph.Actions;

[Success, Failure("None"), Immediate]
public sealed class SendEventInArea : AreaAction
{
    public AIEvent Event = AIEvent.Investigate;

    public override AIEvent GetEvent(Brain brain) => Event;

    public override AIResult Update(State state, int layer, ref ActionState values) => SendAround(state, Make(state, Event));
}
