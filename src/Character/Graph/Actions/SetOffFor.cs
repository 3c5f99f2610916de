namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Unable"), Immediate]
public sealed class SetOffFor : SendingAction
{
    public Value Target = Value.Empty(ValueType.SceneObject);
    public TriggerReference Trigger;

    public override Trigger? GetTrigger(Brain brain) => brain.GetTrigger(Trigger.ID);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        GetTrigger(state.Brain!) is { } trigger && SendTo(state, Target, Make(state, AIEvent.Trigger, name: trigger.Name))
            ? AIResult.Success()
            : AIResult.Failure();
}
