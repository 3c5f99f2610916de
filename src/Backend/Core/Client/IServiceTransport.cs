namespace Nimbo;

/// <summary>The way to the backend service: a local stand-in, or a connection to a real one.</summary>
public interface IServiceTransport
{
    /// <summary>
    /// Called on the main thread; returns at once. <paramref name="answered"/> runs exactly once, on any thread,
    /// also when the service can't be reached.
    /// </summary>
    void Send(ServiceCall call, Action<ServiceAnswer> answered);

    /// <summary>
    /// The part of the data folder, with its slash, where identity and credential for this service are kept. Each service has its
    /// own, for none may learn what opens an account elsewhere.
    /// </summary>
    string SecretsFolder => "";
}
