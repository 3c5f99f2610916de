namespace ZarnEngine;

/// <summary>Something that tells its listeners: a component hears it by <see cref="Component.Hear"/>.</summary>
public interface ISignal<in THandler>
    where THandler : Delegate
{
    void AddListener(THandler listener);
    void RemoveListener(THandler listener);
}
