using System.Net.NetworkInformation;
using ZarnEngine;

namespace ZarnServices;

/// <summary>Checks the connection by requesting pages over HTTP. Without addresses in the settings, it requests none.</summary>
public sealed class HttpProbe(OutsideSettings settings) : IConnectivityProbe, IDisposable
{
    readonly HttpClient client = new();

    public IReadOnlyList<string> Addresses => settings.ProbeAddresses;
    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

    public async Task<bool> Answers(string address, TimeSpan limit)
    {
        using var response = await Ask(HttpMethod.Get, address, limit);
        return response is not null && (int)response.StatusCode < 400;
    }

    public async Task<DateTime?> ReadTime(string address, TimeSpan limit)
    {
        using var response = await Ask(HttpMethod.Head, address, limit);
        return response is { IsSuccessStatusCode: true, Headers.Date: { } date } ? date.UtcDateTime : null;
    }

    /// <summary>Returns null if there's no response in time.</summary>
    async Task<HttpResponseMessage?> Ask(HttpMethod method, string address, TimeSpan limit)
    {
        using var time = new CancellationTokenSource(limit);
        try
        {
            return await client.SendAsync(new(method, address), HttpCompletionOption.ResponseHeadersRead, time.Token);
        }
        catch (Exception e)
            when (e is HttpRequestException or OperationCanceledException or UriFormatException or InvalidOperationException)
        {
            return null;
        }
    }

    public void Dispose() => client.Dispose();
}
