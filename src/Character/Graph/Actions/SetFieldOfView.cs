namespace ZarnCharacter.Graph.Actions;

/// <summary>Overrides the character's field of view until the next frame.</summary>
[Success, Immediate]
public sealed class SetFieldOfView : BaseAction
{
    /// <summary>In degrees.</summary>
    public Value Value = new(90f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.FieldOfView = state.Dereference(Value).Float;
        return AIResult.Success();
    }
}
