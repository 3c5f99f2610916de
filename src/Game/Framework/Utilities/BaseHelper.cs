namespace ZarnStudios;

/// <summary>As <see cref="BaseManager"/>, without an object in the scene.</summary>
public abstract class BaseHelper
{
    protected InitStatus initStatus = InitStatus.None;
}
