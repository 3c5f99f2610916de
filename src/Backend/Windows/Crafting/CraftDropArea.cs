using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>The workbench, as a drop target for recipes.</summary>
public sealed class CraftDropArea : Component, IDropContainer
{
    public event Action<DraggableInventorySlot>? OnDropSlot;

    public void OnDropItem(SceneObject dropped)
    {
        if (dropped.GetComponent<DraggableInventorySlot>() is { } slot)
            OnDropSlot?.Invoke(slot);
    }
}
