namespace ZarnCharacter.Graph.Actions;

/// <summary>Overrides the character's view distance until the next frame.</summary>
[Success, Immediate]
public sealed class SetViewDistance : BaseAction
{
    /// <summary>In meters.</summary>
    public Value Value = new(90f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.ViewDistance = state.Dereference(Value).Float;
        return AIResult.Success();
    }
}
