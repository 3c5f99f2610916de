namespace Nimbo;

/// <summary>Calls one of the game's own functions on the service. Unlike a cloud function, it returns plain JSON.</summary>
public sealed class ExecuteCloudScriptRequest : INamesFunction
{
    public string FunctionName { get; set; } = "";
    public object? FunctionParameter;
}

public sealed class ExecuteCloudScriptResult
{
    /// <summary>Null when the function returns nothing.</summary>
    public System.Text.Json.JsonElement? FunctionResult;
}
