namespace ZarnEngine;

/// <summary>Tells whether an address on the internet answers.</summary>
public interface IConnectivityProbe
{
    /// <summary>In the order in which they are tried; none means that the connection isn't watched.</summary>
    IReadOnlyList<string> Addresses { get; }

    /// <summary>The device is on some network; whether that leads to the internet only an answer tells.</summary>
    bool HasNetwork { get; }

    /// <summary>True for an answer below status 400 within the time.</summary>
    Task<bool> Answers(string address, TimeSpan limit);

    /// <summary>The time in UTC that the address tells with its answer; null when it doesn't within the limit.</summary>
    Task<DateTime?> ReadTime(string address, TimeSpan limit) => Task.FromResult<DateTime?>(null);
}
