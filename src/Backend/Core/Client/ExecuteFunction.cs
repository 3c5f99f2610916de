namespace Nimbo;

public sealed class ExecuteFunctionRequest : INamesFunction
{
    public string FunctionName { get; set; } = "";
    public object? FunctionParameter;
}

public sealed class ExecuteFunctionResult
{
    /// <summary>There when the function itself failed.</summary>
    public FunctionExecutionError? Error;

    /// <summary>The packed answer.</summary>
    public string? FunctionResult;
}

public sealed class FunctionExecutionError
{
    public string Message = "";
}
