namespace Nimbo;

/// <summary>What every operation hands to its callback. After a failure only these two fields mean something.</summary>
public class NimboBaseResult
{
    public bool IsSuccess;
    public NimboError? Error;
}
