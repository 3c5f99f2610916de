namespace ZarnCharacter.Graph;

public sealed class ExtensionNode : LayerNode
{
    /// <summary>The action node that the extension belongs to.</summary>
    public int Owner;

    public BaseExtension? Extension => Attachment as BaseExtension;

    public void Begin(State state, int layer, int id)
    {
        var values = new ExtensionState();
        Extension?.Begin(state, layer, ref values);
        state.Layers[layer].SetState(id, values);
    }

    public void Update(State state, int layer, int id)
    {
        var values = state.Layers[layer].GetExtensionState(id);
        Extension?.Update(state, layer, ref values);
        state.Layers[layer].SetState(id, values);
    }

    public void End(State state, int layer, int id)
    {
        var values = state.Layers[layer].GetExtensionState(id);
        Extension?.End(state, layer, ref values);
        state.Layers[layer].RemoveExtensionState(id);
    }
}
