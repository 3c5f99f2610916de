namespace Nimbo;

/// <summary>Where the client library finds its service, and who it says it is.</summary>
public static class PlayFabSettings
{
    public static IServiceTransport? Transport
    {
        get => ServiceClient.Current.Transport;
        set => ServiceClient.Current.Transport = value;
    }
    internal static string SecretsFolder => Transport?.SecretsFolder ?? "";
    public static string TitleId
    {
        get => ServiceClient.Current.TitleId;
        set => ServiceClient.Current.TitleId = value;
    }
    public static string DeviceUniqueIdentifier => Device.SystemIdentifier;
}
