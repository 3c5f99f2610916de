/*
 * Resets the layer that runs this node and reports Triggered rather than Success or Failure.
 */
namespace ZarnCharacter.Graph.Actions;

/// <summary>Returns to the layer's entry.</summary>
[Immediate]
public sealed class RestartLayer : BaseAction
{
    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        state.Layers[layer].ReInit();
        return AIResult.Triggered;
    }
}
