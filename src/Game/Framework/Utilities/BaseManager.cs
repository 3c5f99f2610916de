namespace ZarnStudios;

public interface IBaseManager
{
    Task<InitStatus> InitAsync();
}

/// <summary>A manager that can be initialized and reports the result.</summary>
public abstract class BaseManager : Component, IBaseManager
{
    [Runtime]
    protected InitStatus initStatus = InitStatus.None;

    public virtual Task<InitStatus> InitAsync()
    {
        initStatus = InitStatus.Success;
        return Task.FromResult(initStatus);
    }
}
