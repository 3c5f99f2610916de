using System.Net.NetworkInformation;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Asks for pages over HTTP. Without addresses in the settings it asks for none.</summary>
public sealed class HttpProbe(OutsideSettings settings) : IConnectivityProbe, IDisposable
{
    readonly HttpClient client = new();

    public IReadOnlyList<string> Addresses => settings.ProbeAddresses;
    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

    public async Task<bool> Answers(string address, TimeSpan limit)
    {
        using var time = new CancellationTokenSource(limit);
        try
        {
            using var answer = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, time.Token);
            return (int)answer.StatusCode < 400;
        }
        catch (Exception e) when (
            e is HttpRequestException or OperationCanceledException or UriFormatException or InvalidOperationException) { return false; }
    }

    public void Dispose() => client.Dispose();
}
