namespace Nimbo;

public sealed class FabEarnings : FabExecuter
{
    /// <param name="age">Time since the player got the earning. The boosters of that time count.</param>
    public BackendCall<EarningAnswer> Take(Earning earning, TimeSpan age) =>
        BackendCall
            .ToClient<ExecuteCloudScriptRequest, ExecuteCloudScriptResult>(
                PlayFabClientAPI.ExecuteCloudScript,
                new()
                {
                    FunctionName = "takeEarning",
                    FunctionParameter = new Dictionary<string, object> { ["earning"] = earning, ["secondsAgo"] = (int)age.TotalSeconds },
                }
            )
            .Select(static answer => JsonPlugin.FromAnswer<EarningAnswer>(answer.FunctionResult!.Value.GetRawText()));
}
