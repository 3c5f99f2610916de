namespace ZarnCharacter.Graph.Actions;

/// <summary>Until the next frame, when the character's own setting counts again.</summary>
[Success, Immediate]
public sealed class SetViewDistance : BaseAction
{
    /// <summary>Metres.</summary>
    public Value Value = new(90f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.ViewDistance = state.Dereference(Value).Float;
        return AIResult.Success();
    }
}
