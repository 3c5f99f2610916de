using System.Text.Json;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Takes a call apart, runs its function in one transaction and wraps the answer as the client expects it.</summary>
static class Dispatcher
{
    const string FunctionCall = "ExecuteFunction";

    public static ServiceAnswer Answer(ServiceCall request, Database database, BackendContent content, DateTime now, Random random) =>
        request.Name == FunctionCall ? RunCloudFunction(request, database, content, now, random)
            : RunClientCall(request, database, content, now, random);

    static ServiceAnswer RunClientCall(ServiceCall request, Database database, BackendContent content, DateTime now, Random random)
    {
        if (FunctionTable.ClientCalls.Find(request.Name) is not { } function)
            return ServiceAnswer.Failed(PlayFabErrorCode.Unknown, $"The service has no call \"{request.Name}\".");
        try
        {
            var result = Run(function, request.Name, request.Body, request.Token, database, content, now, random);
            return new(JsonPlugin.ToJson(result ?? new EmptyResponse()));
        }
        catch (Refusal refusal) { return ServiceAnswer.Failed(refusal.ServiceCode, refusal.Message, refusal.Code); }
    }

    /// <summary>Always answers packed, also "nothing" and errors.</summary>
    static ServiceAnswer RunCloudFunction(ServiceCall request, Database database, BackendContent content, DateTime now, Random random)
    {
        using var envelope = JsonDocument.Parse(request.Body);
        var name = envelope.RootElement.GetProperty(nameof(ExecuteFunctionRequest.FunctionName)).GetString()!;
        var body = envelope.RootElement.TryGetProperty(nameof(ExecuteFunctionRequest.FunctionParameter), out var parameter)
            ? parameter.GetRawText() : JsonPlugin.EMPTY_JSON;

        if (FunctionTable.CloudFunctions.Find(name) is not { } function) return Failed($"The service has no function \"{name}\".");
        try { return Packed(Run(function, name, body, request.Token, database, content, now, random) ?? new FunctionEmptyResult()); }
        catch (Refusal refusal)
        {
            return Packed(new BaseErrorResult { Error = new() { FabCode = refusal.ServiceCode, NimboCode = refusal.Code,
                Message = refusal.Message } });
        }
        catch (Exception e) when (DatabaseFile.Reason(e) is null)
        {
            Log.Error($"The cloud function {name} failed: {e}");
            return Failed($"The function \"{name}\" failed.");
        }

        static ServiceAnswer Packed(object result) =>
            new(JsonPlugin.ToJson(new ExecuteFunctionResult { FunctionResult = JsonPlugin.ToJsonCompress(result) }));
        static ServiceAnswer Failed(string message) =>
            new(JsonPlugin.ToJson(new ExecuteFunctionResult { Error = new() { Message = message } }));
    }

    static object? Run(ServiceFunction function, string name, string body, string token, Database database, BackendContent content,
        DateTime now, Random random)
    {
        using var transaction = database.Begin();
        var player = new Sessions(database).PlayerOf(token) ?? "";
        if (function.NeedsSession && player.Length == 0)
            throw new Refusal("The session is not valid any more: sign in again.", serviceCode: PlayFabErrorCode.InvalidAuthToken);
        var result = function.Run(new PlayerCall(player, name, database, content, now, random), body);
        transaction.Commit();
        return result;
    }
}
