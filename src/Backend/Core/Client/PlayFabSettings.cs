namespace Nimbo;

/// <summary>Settings of the client library: the service to use, the title and the device.</summary>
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
