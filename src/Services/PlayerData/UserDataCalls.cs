using System.Text.Json;
using Nimbo;

namespace ZarnServices;

/// <summary>The texts that the game keeps for its player, and the game's own scripts.</summary>
[ClientCalls]
static class UserDataCalls
{
    public static GetUserDataResult GetUserData(PlayerCall call, GetUserDataRequest request) =>
        new() { Data = call.Data.Get(call.Player, request.Keys) };

    public static void UpdateUserData(PlayerCall call, UpdateUserDataRequest request)
    {
        foreach (var (key, value) in request.Data) call.Data.Set(call.Player, key, value);
    }

    public static ExecuteCloudScriptResult ExecuteCloudScript(PlayerCall call, ExecuteCloudScriptRequest request)
    {
        var script = GameScripts.Find(request.FunctionName) ?? throw new Refusal($"The service has no script \"{request.FunctionName}\".",
            serviceCode: PlayFabErrorCode.CloudScriptAPIRequestError);
        var arguments = request.FunctionParameter is { } given ? JsonPlugin.FromAnswer<ScriptArguments>(JsonPlugin.ToJson(given)) : new();
        return new()
        {
            FunctionResult = script(call, arguments) is { } result
                ? JsonSerializer.Deserialize<JsonElement>(JsonPlugin.ToJson(result)) : null,
        };
    }
}
