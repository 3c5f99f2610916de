namespace Nimbo;

/// <summary>The credential of the last login, saved for the next start. It is always encrypted on disk, and never logged.</summary>
public static class Credential
{
    const string FileName = "Credential.json";

    static string CredentialKey => PlayFabSettings.SecretsFolder + FileName;

    /// <summary>Doesn't write an unchanged credential again, because writing blocks the frame until the data is on disk.</summary>
    public static void Save(BaseCredential credential)
    {
        var json = JsonPlugin.ToJson(credential);
        try
        {
            using var held = Game.Current.Storage.Lock();
            var saved = ProtectedFile.Read(CredentialKey);
            if (saved == json)
                return;
            if (saved is null)
                ProtectedFile.SetAside(CredentialKey);
            ProtectedFile.Write(CredentialKey, json);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The credential can't be saved: {e.Message}");
        }
    }

    /// <summary>Returns null if there is no credential, or none that can be read.</summary>
    public static T? Get<T>()
        where T : BaseCredential
    {
        if (ProtectedFile.Read(CredentialKey) is not { } json)
            return null;
        try
        {
            return JsonPlugin.FromJson<T>(json);
        }
        catch (System.Text.Json.JsonException)
        {
            Log.Warning("The saved credential can't be read; the player has to sign in.");
            return null;
        }
    }

    public static bool Exist() => Get<BaseCredential>() is not null;

    /// <summary>True even if the credential can't be read.</summary>
    public static bool IsSaved => ProtectedFile.Exists(CredentialKey);

    /// <summary>True if there is a credential for the local service, but none for the current one.</summary>
    public static bool IsOnlyForLocalService => !IsSaved && ProtectedFile.Exists(FileName);

    /// <summary>True if a credential is saved, but can't be read.</summary>
    public static bool IsUnreadable => IsSaved && !Exist();

    /// <summary>True if the saved credential isn't the device's identity. Signing in with the device would overwrite it.</summary>
    public static bool HasOtherAccount => Get<BaseCredential>() is { Type: not (CredentialType.NONE or CredentialType.DEVICE_ID) };

    public static void Clear()
    {
        try
        {
            ProtectedFile.Delete(CredentialKey);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The saved credential can't be deleted: {e.Message}");
        }
    }
}
