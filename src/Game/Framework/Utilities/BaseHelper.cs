namespace ZarnStudios;

/// <summary>Like <see cref="BaseManager"/>, but without an object in the scene.</summary>
public abstract class BaseHelper
{
    protected InitStatus initStatus = InitStatus.None;
}
