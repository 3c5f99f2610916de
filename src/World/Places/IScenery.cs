namespace ZarnWorld;

/// <summary>
/// Scenery that is built on another thread, then activated in slices, in the order of the root's grandchildren. While building, it may
/// create objects and read finished ones, but must not touch scenes.
/// </summary>
public interface IScenery
{
    string Name { get; }
    void Build(Transform root);
}
