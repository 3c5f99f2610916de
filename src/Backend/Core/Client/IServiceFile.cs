namespace Nimbo;

/// <summary>A service that stores its players in a file on this machine, which may get damaged.</summary>
public interface IServiceFile
{
    /// <summary>Reason why the last call failed to use the file, or null if it succeeded.</summary>
    ServiceDamage? Damage { get; }

    /// <summary>Whether the service's file is in this folder and contains accounts that sign in with a device's identity.</summary>
    bool HasDeviceAccounts(string folder);

    /// <summary>
    /// Sets the file aside. The next call then starts with the backup copy if <paramref name="useBackup"/> is true, otherwise without any
    /// data.
    /// </summary>
    void Reset(bool useBackup);
}

/// <summary>Describes what is wrong with a service's file.</summary>
/// <param name="Reason">Message for the player.</param>
/// <param name="IsPermanent">Whether the file itself is unusable, so that just trying again doesn't help.</param>
/// <param name="CopyFile">Path of the backup copy.</param>
/// <param name="CopyFrom">Time of the backup copy, in UTC, or null if there is none that can be used.</param>
public sealed record ServiceDamage(string File, string Reason, bool IsPermanent, string CopyFile, DateTime? CopyFrom);
