namespace ZarnEngine;

/// <summary>Fetches small files from the internet.</summary>
public interface IDownloads
{
    /// <summary>Null when the address isn't one of the web, doesn't answer in time, or sends more than that.</summary>
    Task<byte[]?> Get(string address, int mostBytes, TimeSpan limit);
}
