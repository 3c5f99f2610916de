namespace Nimbo;

/// <summary>
/// Base class of the results that operations pass to their callbacks. After a failure, only these two fields are meaningful.
/// </summary>
public class NimboBaseResult
{
    public bool IsSuccess;
    public NimboError? Error;
}
