using Nimbo;

namespace ContentTests;

/// <summary>Another player on the same service, who calls it directly instead of through a game.</summary>
sealed class OtherPlayer
{
    readonly PlayFabAuthenticationContext session;

    public OtherPlayer(string name)
    {
        var login = Send("LoginWithCustomID", new LoginWithCustomIDRequest { CustomId = name, CreateAccount = true }, "");
        session = JsonPlugin.FromJson<LoginResult>(login).AuthenticationContext;
    }

    public string Id => session.PlayFabId;

    /// <summary>Founds a clan that is open to everyone, and returns its ID.</summary>
    public string FoundClan(string name) =>
        Ask<FunctionCreateClanResult>(
            "CreateClan",
            new FunctionCreateClanRequest { EntityID = session.EntityId, DisplayName = name }
        ).ClanID;

    public void Do(string function, object body) => Ask<FunctionEmptyResult>(function, body);

    T Ask<T>(string function, object body)
    {
        var request = new ExecuteFunctionRequest { FunctionName = function, FunctionParameter = body };
        return FunctionUtils.GetResult<T>(
            JsonPlugin.FromJson<ExecuteFunctionResult>(Send("ExecuteFunction", request, session.EntityToken))
        );
    }

    static string Send(string call, object request, string token)
    {
        var answer = new TaskCompletionSource<ServiceAnswer>();
        PlayFabSettings.Transport!.Send(new(call, JsonPlugin.ToJson(request), token), answer.SetResult);
        return answer.Task.WaitAsync(TimeSpan.FromSeconds(20)).GetAwaiter().GetResult().Body;
    }
}
