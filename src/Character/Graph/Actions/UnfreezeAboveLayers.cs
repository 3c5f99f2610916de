namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class UnfreezeAboveLayers : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Layers[layer].HasFreezeValue = true;
        state.Layers[layer].IsFreezingAboveLayers = false;
        return AIResult.Success();
    }
}
