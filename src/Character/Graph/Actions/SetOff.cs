namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class SetOff : SendingAction
{
    public TriggerReference Trigger;

    public override Trigger? GetTrigger(Brain brain) => brain.GetTrigger(Trigger.ID);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Feed(Make(state, AIEvent.Trigger, Trigger.ID), isHeard: false);
        return AIResult.Success();
    }
}
