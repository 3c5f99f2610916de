namespace Nimbo;

/// <summary>One of the game's own functions on the service. Its answer is plain JSON, unlike that of a cloud function.</summary>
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
