namespace Nimbo;

/// <summary>The credential of the last login, kept for the next start. Never readable in the file, never logged.</summary>
public static class Credential
{
    const string FileName = "Credential.json";

    static string CredentialKey => PlayFabSettings.SecretsFolder + FileName;

    /// <summary>One that is there already isn't written again: a write holds up the picture until it is on the disk.</summary>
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
                ProtectedFile.KeepAside(CredentialKey);
            ProtectedFile.Write(CredentialKey, json);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The credential can't be saved: {e.Message}");
        }
    }

    /// <summary>Null when there is none, or none that can be read.</summary>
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

    /// <summary>Whether or not it can be read.</summary>
    public static bool IsSaved => ProtectedFile.Exists(CredentialKey);

    /// <summary>There is none for this service, but one for that on this machine.</summary>
    public static bool IsOnlyAtHome => !IsSaved && ProtectedFile.Exists(FileName);

    /// <summary>An account is saved, but nobody can tell which.</summary>
    public static bool IsUnreadable => IsSaved && !Exist();

    /// <summary>Signing in with the device would put another player in the place of the saved one.</summary>
    public static bool IsOfOtherAccount => Get<BaseCredential>() is { Type: not (CredentialType.NONE or CredentialType.DEVICE_ID) };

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
