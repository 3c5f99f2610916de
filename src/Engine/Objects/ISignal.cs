namespace ZarnEngine;

/// <summary>An event that a component subscribes to with <see cref="Component.Hear"/>.</summary>
public interface ISignal<in THandler>
    where THandler : Delegate
{
    void AddListener(THandler listener);
    void RemoveListener(THandler listener);
}
