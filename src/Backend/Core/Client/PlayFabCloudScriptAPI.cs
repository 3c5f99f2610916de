namespace Nimbo;

public static class PlayFabCloudScriptAPI
{
    /// <summary>Runs a cloud function and returns its raw response. Modules use <see cref="BackendCall"/>, which also parses it.</summary>
    public static void ExecuteFunction(
        ExecuteFunctionRequest request,
        Action<ExecuteFunctionResult> onResult,
        Action<PlayFabError> onError
    ) => ServiceClient.Current.Send("ExecuteFunction", request, JsonPlugin.FromJson<ExecuteFunctionResult>, onResult, onError);
}
