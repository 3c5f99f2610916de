namespace ZarnCharacter.Graph.Actions;

[Success, Failure("Null"), Immediate]
public sealed class Deactivate : BaseAction
{
    public Value Object = Value.Empty(ValueType.SceneObject);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Dereference(Object).SceneObject is not { } thing)
            return AIResult.Failure();
        thing.SetActive(false);
        return AIResult.Success();
    }
}
