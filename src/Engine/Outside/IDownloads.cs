namespace ZarnEngine;

/// <summary>Fetches small files from the internet.</summary>
public interface IDownloads
{
    /// <summary>
    /// Returns null if this isn't a web address, doesn't respond in time, or sends more than <paramref name="maxBytes"/>.
    /// </summary>
    Task<byte[]?> Get(string address, int maxBytes, TimeSpan limit);
}
