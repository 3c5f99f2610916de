namespace Nimbo.Core;

/// <summary>A drop target for dragged objects.</summary>
public interface IDropContainer
{
    void OnDropItem(SceneObject dropped);
}
