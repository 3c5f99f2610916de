namespace ZarnWorld;

/// <summary>
/// What lies around a drive. It is made on another thread and then switched on piece by piece, in the order of the root's
/// grandchildren: a build makes objects and reads finished things, and leaves scenes alone.
/// </summary>
public interface IScenery
{
    string Name { get; }
    void Build(Transform root);
}
