using System.Text.Json.Nodes;
using Nimbo;
using ZarnNetwork;
using ZarnServices;

namespace ZarnTrials;

/// <summary>
/// Calls the account service of a game server as one player, without a game. Waits for each response, except in <see cref="Send"/>.
/// </summary>
sealed class AccountLine : IDisposable
{
    const int AnswerTimeoutMilliseconds = 20_000;

    readonly RemoteBackend service;

    public AccountLine(GameServerAddress server, string player)
    {
        service = RemoteBackend.Of(server);
        var signedIn = Wait("LoginWithCustomID", new LoginWithCustomIDRequest { CustomId = player, CreateAccount = true });
        if (signedIn.Error is { } error)
            throw new InvalidOperationException($"{player} can't sign in: {error.ErrorMessage}");
        Session = JsonPlugin.FromAnswer<LoginResult>(signedIn.Body).AuthenticationContext!;
        Ask("GetPostAuthData", new FunctionPostLoginRequest { AuthGenerateName = true, RandomNamePrefix = player });
    }

    public PlayFabAuthenticationContext Session { get; }

    /// <summary>Returns the response as JSON. Throws if the service refuses the call.</summary>
    public JsonNode? Ask(string function, object? body = null)
    {
        var answer = Wait("ExecuteFunction", Wrap(function, body));
        return Refusal(answer) is { } refusal
            ? throw new InvalidOperationException($"{function}: {refusal}")
            : JsonNode.Parse(Compressor.Decompress(JsonPlugin.FromAnswer<ExecuteFunctionResult>(answer.Body).FunctionResult!));
    }

    /// <summary>Calls a method of the client API itself, instead of a function of the service.</summary>
    public JsonNode? Call(string name, object body) =>
        Wait(name, body) is { Error: null } answer
            ? JsonNode.Parse(answer.Body)
            : throw new InvalidOperationException($"{name} was refused.");

    /// <param name="answered">Called on another thread, with the reason if the service refuses the call.</param>
    public void Send(string function, object body, Action<string?> answered) =>
        service.Send(new("ExecuteFunction", JsonPlugin.ToJson(Wrap(function, body)), Session.EntityToken), answer =>
            answered(Refusal(answer))
        );

    static ExecuteFunctionRequest Wrap(string function, object? body) =>
        new() { FunctionName = function, FunctionParameter = body ?? new FunctionBaseRequest() };

    static string? Refusal(ServiceAnswer answer) =>
        answer.Error?.ErrorMessage ?? FunctionUtils.GetNimboError(JsonPlugin.FromAnswer<ExecuteFunctionResult>(answer.Body))?.Message;

    ServiceAnswer Wait(string name, object body)
    {
        ServiceAnswer? answer = null;
        service.Send(new(name, JsonPlugin.ToJson(body), Session?.EntityToken ?? ""), given => Volatile.Write(ref answer, given));
        return SpinWait.SpinUntil(() => Volatile.Read(ref answer) is not null, AnswerTimeoutMilliseconds)
            ? answer!
            : throw new InvalidOperationException($"The account service doesn't respond to {name}.");
    }

    public void Dispose() => service.Dispose();
}
