namespace Nimbo;

/// <summary>
/// How far the tutorial has come belongs to the player: he may play on several devices, and others on his. The game reads it from this
/// device's preferences.
/// </summary>
public static class TutorialProgress
{
    const string Key = "tutorial_level";
    const int Over = 13;

    /// <summary>Whoever has come to this level needs no tutorial, though nothing was kept of it.</summary>
    const int ExperiencedLevel = 3;

    /// <summary>After a sign-in, while the preferences still tell who has played here last.</summary>
    public static void Take(string player)
    {
        var (preferences, profile) = (Game.Current.Preferences, NimboModule.Get<NimboProfileModule>());
        var (here, last) = (preferences.GetInt(Key), preferences.GetString(Device.LastPlayer));
        int? kept =
            int.TryParse(profile.CachedProfileData?.GetValueOrDefault(Key)?.Value, out var level) ? level
            : profile.CachedLevelInfo.CurrentLevel >= ExperiencedLevel ? Over
            : null;
        var isOthers = last.Length > 0 && last != player;
        var now = isOthers ? kept ?? 0 : Math.Max(kept ?? 0, here);
        preferences.SetInt(Key, now);
        if (now != kept)
            Keep(now);
    }

    /// <summary>Without a connection the next sign-in makes up for it.</summary>
    public static void Keep(int level)
    {
        if (PlayFabClientAPI.IsClientLoggedIn())
            PlayFabClientAPI.UpdateUserData(
                new() { Data = new() { [Key] = level.ToString(System.Globalization.CultureInfo.InvariantCulture) } },
                static _ => { },
                static error => Log.Warning(error.GenerateErrorReport())
            );
    }
}
