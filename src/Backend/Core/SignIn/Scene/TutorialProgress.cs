namespace Nimbo;

/// <summary>
/// Saves the tutorial progress with the account: a player may use several devices, and a device may have several players. The game reads
/// the progress from this device's preferences.
/// </summary>
public static class TutorialProgress
{
    const string Key = "tutorial_level";
    const int CompletedLevel = 13;

    /// <summary>Player level from which the tutorial counts as completed if no progress was saved.</summary>
    const int ExperiencedLevel = 3;

    /// <summary>Called after a sign-in, while the preferences still contain the ID of the device's previous player.</summary>
    public static void Take(string player)
    {
        var (preferences, profile) = (Game.Current.Preferences, NimboModule.Get<NimboProfileModule>());
        var (localLevel, last) = (preferences.GetInt(Key), preferences.GetString(Device.LastPlayer));
        int? savedLevel;
        if (int.TryParse(profile.CachedProfileData?.GetValueOrDefault(Key)?.Value, out var level))
            savedLevel = level;
        else
            savedLevel = profile.CachedLevelInfo.CurrentLevel >= ExperiencedLevel ? CompletedLevel : null;
        var isOtherPlayer = last.Length > 0 && last != player;
        var now = isOtherPlayer ? savedLevel ?? 0 : Math.Max(savedLevel ?? 0, localLevel);
        preferences.SetInt(Key, now);
        if (now != savedLevel)
            Save(now);
    }

    /// <summary>Saves the progress. If there is no connection, the next sign-in does it.</summary>
    public static void Save(int level)
    {
        if (PlayFabClientAPI.IsClientLoggedIn())
            PlayFabClientAPI.UpdateUserData(
                new() { Data = new() { [Key] = level.ToString(System.Globalization.CultureInfo.InvariantCulture) } },
                static _ => { },
                static error => Log.Warning(error.GenerateErrorReport())
            );
    }
}
