namespace ZarnWorld;

/// <summary>
/// Scenery that is built on another thread. Its root's grandchildren are then activated one after another, the nearest first.
/// <see cref="Build"/> may create objects and read finished ones, but must not touch scenes.
/// </summary>
public interface IScenery
{
    string Name { get; }
    void Build(Transform root);
}
