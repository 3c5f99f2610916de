namespace ZarnCharacter.Graph.Actions;

/// <summary>Back to the entry of the container around it.</summary>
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
