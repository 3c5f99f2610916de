namespace ZarnCharacter.Graph.Actions;

[Success, Allow(ExtensionClass.Move, ExtensionClass.AimAndFire, ExtensionClass.Crouch)]
public sealed class Wait : BaseAction
{
    /// <summary>In seconds.</summary>
    public Value Duration = new(1f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (values.HasStarted)
            return AIResult.Finish();
        values.HasStarted = true;
        return AIResult.Hold(state.Dereference(Duration).Float);
    }
}
