namespace Nimbo;

/// <summary>A service that keeps its players in a file on this machine, where it may be damaged.</summary>
public interface IServiceFile
{
    /// <summary>Why the last call couldn't be answered; null when the file could be used.</summary>
    ServiceDamage? Damage { get; }

    /// <summary>Somebody has signed in by no more than a device's identity, and both were kept in this folder.</summary>
    bool KnowsDevicesOf(string folder);

    /// <summary>Puts the file aside, for the next call to begin with the copy or with nothing.</summary>
    void Replace(bool withCopy);
}

/// <summary>What is wrong with a service's file.</summary>
/// <param name="Reason">For the player.</param>
/// <param name="IsLasting">The file itself can't be used: trying again alone doesn't help.</param>
/// <param name="CopyFrom">When the copy was made; null without one. UTC.</param>
public sealed record ServiceDamage(string File, string Reason, bool IsLasting, DateTime? CopyFrom);
