namespace Nimbo;

public sealed class FabEarnings : FabExecuter
{
    public BackendCall<EarningAnswer> Take(Earning earning) =>
        BackendCall
            .ToClient<ExecuteCloudScriptRequest, ExecuteCloudScriptResult>(
                PlayFabClientAPI.ExecuteCloudScript,
                new()
                {
                    FunctionName = "takeEarning",
                    FunctionParameter = new Dictionary<string, object> { ["earning"] = earning },
                }
            )
            .Select(static answer => JsonPlugin.FromAnswer<EarningAnswer>(answer.FunctionResult!.Value.GetRawText()));
}
