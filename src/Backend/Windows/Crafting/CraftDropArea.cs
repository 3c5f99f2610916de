using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>Where a recipe is dropped.</summary>
public sealed class CraftDropArea : Component, IDropContainer
{
    public event Action<DraggableInventorySlot>? OnDropSlot;

    public void OnDropItem(SceneObject dropped)
    {
        if (dropped.GetComponent<DraggableInventorySlot>() is { } slot)
            OnDropSlot?.Invoke(slot);
    }
}
