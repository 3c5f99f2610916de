namespace Nimbo.Core;

/// <summary>A place that takes what is dropped on it.</summary>
public interface IDropContainer
{
    void OnDropItem(SceneObject dropped);
}
