namespace ZarnWorld;

/// <summary>
/// The scenery around a drive. It's built on another thread, then switched on in slices, in the order of the root's grandchildren. A build
/// may create objects and read finished ones, but must not touch scenes.
/// </summary>
public interface IScenery
{
    string Name { get; }
    void Build(Transform root);
}
