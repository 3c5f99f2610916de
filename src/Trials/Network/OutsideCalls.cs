using Nimbo;
using ZarnServices;

namespace ZarnTrials;

/// <summary>
/// Marks all calls of this game as coming from another machine, until disposed. The service then treats the game as an untrusted client. If
/// it refuses an honest player's call, the run fails.
/// </summary>
sealed class OutsideCalls : IServiceTransport, IDisposable
{
    const string Address = "another machine";

    readonly IServiceTransport service = PlayFabSettings.Transport!;

    public OutsideCalls()
    {
        PlayFabSettings.Transport = this;
        Log.Written += Hear;
    }

    public string SecretsFolder => service.SecretsFolder;

    public void Send(ServiceCall call, Action<ServiceAnswer> answered) =>
        service.Send(new(call.Name, call.Body, call.Token) { Id = Guid.NewGuid().ToString("N"), Origin = Address }, answered);

    static void Hear(LogEntry entry)
    {
        if (entry.Level == LogLevel.Warning && entry.Text.StartsWith(LocalBackend.LoggedRefusal, StringComparison.Ordinal))
            Log.Error(entry.Text);
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        PlayFabSettings.Transport = service;
    }
}
