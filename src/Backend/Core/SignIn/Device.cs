using System.Security.Cryptography;

namespace Nimbo;

/// <summary>The identity with which a device signs in. Whoever has it has the account, so it is kept like a credential.</summary>
public static class Device
{
    internal static string IdentifierFile => PlayFabSettings.SecretsFolder + "Device.id";

    /// <summary>Throws when the file can't be read or made; the player decides then what happens.</summary>
    /// <exception cref="LostIdentityException">It is there, but can't be read.</exception>
    public static string DEVICE_ID =>
        NimboScriptable.Get<AuthData>().DeviceIdProvider == DeviceIdDataProvider.PLAYFAB_DEVICE_ID
            ? PlayFabSettings.DeviceUniqueIdentifier
            : SystemIdentifier;

    /// <summary>Made once for each data folder.</summary>
    internal static string SystemIdentifier => BackendRun.Current.DeviceIdentifier ??= Load();

    /// <summary>By which the preferences know who has played last in this folder.</summary>
    internal const string LastPlayer = "PlayFabId";

    /// <summary>The next sign-in makes a new player. The old identity is kept aside.</summary>
    internal static void BeginAnew()
    {
        ProtectedFile.KeepAside(IdentifierFile);
        (BackendRun.Current.DeviceIdentifier, BackendRun.Current.BeginsAnew) = (null, true);
    }

    /// <summary>Somebody has played here, and no file is left that could tell who he is.</summary>
    static bool IsPlayerLost =>
        !ProtectedFile.HasKey && Game.Current.Preferences.HasKey(LastPlayer)
        || ServiceClient.Current.Transport is IServiceFile service && service.KnowsDevicesOf(Game.Current.Storage.Root);

    static string Load()
    {
        // Two games that start for the first time in one instant are one player.
        using var held = Game.Current.Storage.Lock();
        if (ProtectedFile.Read(IdentifierFile) is { Length: > 0 } kept)
            return kept;
        // The credential of the last login names it, too.
        var saved = Credential.Get<DeviceIDCredential>() is { Type: CredentialType.DEVICE_ID, DeviceID.Length: > 0 } known
            ? known.DeviceID
            : null;
        if (saved is null && (ProtectedFile.Exists(IdentifierFile) || !BackendRun.Current.BeginsAnew && IsPlayerLost))
            throw new LostIdentityException();
        ProtectedFile.KeepAside(IdentifierFile);
        var made = saved ?? RandomNumberGenerator.GetHexString(32, lowercase: true);
        ProtectedFile.Write(IdentifierFile, made);
        return made;
    }
}

/// <summary>A player was here, but the file that tells who can't be read.</summary>
public sealed class LostIdentityException() : Exception($"{Device.IdentifierFile} can't be read.");
