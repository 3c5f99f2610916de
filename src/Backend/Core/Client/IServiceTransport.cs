namespace Nimbo;

/// <summary>Connection to the backend service, on this machine or another one.</summary>
public interface IServiceTransport
{
    /// <summary>
    /// Called on the main thread, and returns immediately. <paramref name="answered"/> runs exactly once, on any thread, even if the
    /// service can't be reached.
    /// </summary>
    void Send(ServiceCall call, Action<ServiceAnswer> answered);

    /// <summary>
    /// Subfolder of the data folder, with a trailing slash, for the identity and credentials of this service. Each service has its own, so
    /// that none of them learns the secrets of another.
    /// </summary>
    string SecretsFolder => "";
}
