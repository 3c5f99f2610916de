using System.Security.Cryptography;

namespace Nimbo;

/// <summary>The identity with which a device signs in. Whoever has it has the account, so it is kept like a credential.</summary>
public static class Device
{
    const string IdentifierFile = "Device.id";

    public static string DEVICE_ID => NimboScriptable.Get<AuthData>().DeviceIdProvider == DeviceIdDataProvider.PLAYFAB_DEVICE_ID
        ? PlayFabSettings.DeviceUniqueIdentifier
        : SystemIdentifier;

    /// <summary>Made once for each data folder.</summary>
    internal static string SystemIdentifier => BackendRun.Current.DeviceIdentifier ??= Load();

    static string Load()
    {
        if (ProtectedFile.Read(IdentifierFile) is { Length: > 0 } kept) return kept;
        var folder = Game.Current.Storage;
        if (folder.Exists(IdentifierFile))
        {
            // It may become readable again, and with it the account.
            File.Move(folder.PathOf(IdentifierFile), folder.PathOf(IdentifierFile + ".unreadable"), overwrite: true);
            Log.Warning($"The device's identity can't be read; it is kept as {IdentifierFile}.unreadable, and the device gets a new one.");
        }
        var made = RandomNumberGenerator.GetHexString(32, lowercase: true);
        ProtectedFile.Write(IdentifierFile, made);
        return made;
    }
}
