using System.Diagnostics;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>A player on another machine who calls this game's account service, without a game. Waits for each response.</summary>
abstract class OutsidePlayer(IServiceTransport service, string name, int number)
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(20);

    PlayFabAuthenticationContext session = new();

    public string Id => session.PlayFabId;
    public string Entity => session.EntityId;

    /// <summary>Calls that were refused, with the reasons.</summary>
    public HashSet<string> Refusals { get; } = [];

    /// <summary>How long the calls took, in milliseconds.</summary>
    public List<(string Function, double Milliseconds)> Calls { get; } = [];

    public virtual void SignIn()
    {
        session = new();
        var login = Call("LoginWithCustomID", new LoginWithCustomIDRequest { CustomId = $"{name} {number}", CreateAccount = true });
        session = JsonPlugin.FromAnswer<LoginResult>(login!.ToJsonString()).AuthenticationContext!;
        Ask(
            "GetPostAuthData",
            new FunctionPostLoginRequest
            {
                AuthGenerateName = true,
                RandomNamePrefix = name,
                LoadItems = LoadCatalogItems.SEPARATE_CALL,
            }
        );
    }

    /// <summary>Returns the response of a cloud function, or null if the service refuses the call.</summary>
    public JsonNode? Ask(string function, object body)
    {
        if (
            Send("ExecuteFunction", new ExecuteFunctionRequest { FunctionName = function, FunctionParameter = body }, function)
            is not { } packed
        )
            return null;
        var result = JsonPlugin.FromAnswer<ExecuteFunctionResult>(packed);
        if (FunctionUtils.GetNimboError(result) is not { } error)
            return JsonNode.Parse(Compressor.Decompress(result.FunctionResult!));
        Refusals.Add($"{function}: {error.Message}");
        return null;
    }

    /// <summary>Returns the response of a client call, or null if the service refuses it.</summary>
    protected JsonNode? Call(string name, object body) => Send(name, body, name) is { } response ? JsonNode.Parse(response) : null;

    string? Send(string call, object body, string function)
    {
        var sent = Stopwatch.GetTimestamp();
        ServiceAnswer? received = null;
        using var hasAnswered = new ManualResetEventSlim();
        service.Send(
            new(call, JsonPlugin.ToJson(body), session.EntityToken) { Id = Guid.NewGuid().ToString("N"), Origin = $"10.0.0.{number}" },
            answer =>
            {
                received = answer;
                hasAnswered.Set();
            }
        );
        if (!hasAnswered.Wait(Timeout))
            throw new InvalidOperationException($"The account service doesn't respond to {function}.");
        Calls.Add((function, Stopwatch.GetElapsedTime(sent).TotalMilliseconds));
        if (received!.Error is not { } error)
            return received.Body;
        Refusals.Add($"{function}: {error.ErrorMessage}");
        return null;
    }
}
