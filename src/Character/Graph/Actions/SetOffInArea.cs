namespace ZarnCharacter.Graph.Actions;

[Success, Failure("None"), Immediate]
public sealed class SetOffInArea : AreaAction
{
    public TriggerReference Trigger;

    public SetOffInArea() { }

    /// <summary>Initializes the values with the types that the custom trigger carries.</summary>
    public SetOffInArea(Brain brain, int trigger)
    {
        Trigger = new(trigger);
        var carried = brain.GetTrigger(trigger)?.Values ?? [];
        Value KindOf(int index) => index < carried.Length ? Value.Empty(carried[index].Type) : default;
        Value0 = KindOf(0);
        Value1 = KindOf(1);
        Value2 = KindOf(2);
        Value3 = KindOf(3);
    }

    public override Trigger? GetTrigger(Brain brain) => brain.GetTrigger(Trigger.ID);

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        GetTrigger(state.Brain!) is { } trigger ? SendAround(state, Make(state, AIEvent.Trigger, name: trigger.Name)) : AIResult.Failure();
}
