using Nimbo;

namespace ZarnTests;

/// <summary>A service that gives the responses of the test, immediately and on the caller's thread.</summary>
sealed class FakeTransport(Func<ServiceCall, ServiceAnswer> answer) : IServiceTransport
{
    public List<ServiceCall> Calls { get; } = [];

    public void Send(ServiceCall call, Action<ServiceAnswer> answered)
    {
        Calls.Add(call);
        answered(answer(call));
    }

    public static ServiceAnswer Function(object result) => FunctionText(JsonPlugin.ToJsonCompress(result));

    public static ServiceAnswer FunctionText(string? result) =>
        new(JsonPlugin.ToJson(new ExecuteFunctionResult { FunctionResult = result }));
}
