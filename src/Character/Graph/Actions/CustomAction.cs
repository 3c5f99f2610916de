namespace ZarnCharacter.Graph.Actions;

[Success]
public sealed class CustomAction : BaseAction
{
    public Value Name = new("");

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Actor is not { } actor || values.HasStarted && !actor.IsPerformingCustomAction)
            return AIResult.Finish();
        if (!values.HasStarted)
            actor.InputCustomAction(state.Dereference(Name).Text ?? "");
        values.HasStarted = true;
        return AIResult.Hold();
    }
}
