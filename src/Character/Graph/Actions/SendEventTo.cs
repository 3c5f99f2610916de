namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Unable"), Immediate]
public sealed class SendEventTo : SendingAction
{
    public Value Target = Value.Empty(ValueType.SceneObject);
    public AIEvent Event = AIEvent.Investigate;

    public override AIEvent GetEvent(Brain brain) => Event;

    public override AIResult Update(State state, int layer, ref ActionState values) =>
        SendTo(state, Target, Make(state, Event)) ? AIResult.Success() : AIResult.Failure();
}
