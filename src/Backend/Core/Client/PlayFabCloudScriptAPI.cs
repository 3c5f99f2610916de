namespace Nimbo;

public static class PlayFabCloudScriptAPI
{
    /// <summary>Runs a cloud function and hands over its answer as it came. Modules use <see cref="BackendCall"/>, which also reads
    /// it.</summary>
    public static void ExecuteFunction(
        ExecuteFunctionRequest request,
        Action<ExecuteFunctionResult> onResult,
        Action<PlayFabError> onError
    ) => ServiceClient.Current.Send("ExecuteFunction", request, JsonPlugin.FromJson<ExecuteFunctionResult>, onResult, onError);
}
