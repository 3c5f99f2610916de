using ZarnEngine;

namespace ZarnServices;

public sealed class HttpDownloads : IDownloads, IDisposable
{
    readonly HttpClient client = new();

    public async Task<byte[]?> Get(string address, int maxBytes, TimeSpan limit)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return null;
        using var time = new CancellationTokenSource(limit);
        try
        {
            using var response = await client.GetAsync(uri, HttpCompletionOption.ResponseHeadersRead, time.Token);
            if (!response.IsSuccessStatusCode || response.Content.Headers.ContentLength > maxBytes)
                return null;
            await using var stream = await response.Content.ReadAsStreamAsync(time.Token);
            using var file = new MemoryStream();
            var part = new byte[16 * 1024];
            while (await stream.ReadAsync(part, time.Token) is > 0 and var count)
            {
                if (file.Length + count > maxBytes)
                    return null; // The stated length may be missing or wrong.
                file.Write(part, 0, count);
            }
            return file.ToArray();
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or IOException)
        {
            return null;
        }
    }

    public void Dispose() => client.Dispose();
}
