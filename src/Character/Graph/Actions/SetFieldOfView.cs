namespace ZarnCharacter.Graph.Actions;

/// <summary>Until the next frame, when the character's own setting counts again.</summary>
[Success, Immediate]
public sealed class SetFieldOfView : BaseAction
{
    /// <summary>Degrees.</summary>
    public Value Value = new(90f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.FieldOfView = state.Dereference(Value).Float;
        return AIResult.Success();
    }
}
