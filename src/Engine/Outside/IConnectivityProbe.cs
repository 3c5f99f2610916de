namespace ZarnEngine;

/// <summary>Checks whether addresses on the internet respond.</summary>
public interface IConnectivityProbe
{
    /// <summary>Addresses in the order in which they are tried. If there are none, the connection isn't monitored.</summary>
    IReadOnlyList<string> Addresses { get; }

    /// <summary>Whether the device is on any network. Only a response proves that this network reaches the internet.</summary>
    bool HasNetwork { get; }

    /// <summary>Returns true if the address responds within the limit, with a status below 400.</summary>
    Task<bool> Answers(string address, TimeSpan limit);

    /// <summary>Returns the UTC time that the address sends with its response, or null if none arrives within the limit.</summary>
    Task<DateTime?> ReadTime(string address, TimeSpan limit) => Task.FromResult<DateTime?>(null);
}
