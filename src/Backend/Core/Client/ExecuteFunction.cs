namespace Nimbo;

public sealed class ExecuteFunctionRequest : INamesFunction
{
    public string FunctionName { get; set; } = "";
    public object? FunctionParameter;
}

public sealed class ExecuteFunctionResult
{
    /// <summary>Set if the function itself failed.</summary>
    public FunctionExecutionError? Error;

    /// <summary>The compressed response.</summary>
    public string? FunctionResult;
}

public sealed class FunctionExecutionError
{
    public string Message = "";
}
