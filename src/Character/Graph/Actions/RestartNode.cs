namespace ZarnCharacter.Graph.Actions;

/// <summary>Returns to the entry of the container that this node is in.</summary>
[Immediate]
public sealed class RestartNode : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Brain!.GetAction(state.GetCurrentNode(layer)) is { Parent: > 0 and var container })
            state.Go(layer, container);
        else
            state.Layers[layer].ReInit();
        return AIResult.Triggered;
    }
}
