using Nimbo;

namespace ZarnStudios;

/// <remarks>What is unlocked for a new player.</remarks>
public sealed partial class RaceModeManager
{
    const string FirstRace = "0";
    const string FirstStory = "1";
    const string EasyStory = "e";
    const string FirstLevel = "0";

    /// <summary>
    /// Preference with the ID of the last player whose first levels were unlocked. Another player may sign in on the same device.
    /// </summary>
    const string OpenedPlayer = "CareerOpenedPlayer";

    /// <summary>Unlocks the first race, mission and parking level, unless the player already has progress from another device.</summary>
    async void OpenCareer()
    {
        var store = Game.Current.Preferences;
        // A restored backup may be from before the levels were unlocked, so the preferences alone can't tell.
        var hasCareer = NimboModule.Get<NimboProfileModule>().CachedProfileData?.ContainsKey(OpenedStage.Prefix + "park") == true;
        if (
            PrefManager._Instance.Alive() is not { } preferences
            || hasCareer && preferences.GetFirstRaceData() != 0 && store.GetString(OpenedPlayer) == preferences.GetPlayfabID()
            || TitleDataManager.Instance.Alive() is not { } career
        )
            return;
        if (
            await this.Ask<string[]?>(career.GetAllUnlockedRaceDiff) is not { } races
            || await this.Ask<string[]?>(career.GetAllUnlockedStoryDiff) is not { } stories
        )
            return;
        if (races.Length == 0)
            career.SaveUnLockedRace(FirstRace);
        if (stories.Length == 0)
            career.SaveUnLockedStory(FirstStory, EasyStory);
        if (await this.Ask<string?>(career.GetUnlockedPark) is "")
            career.SaveUnLockedPark(FirstLevel);
        if (await this.Ask<string[]?>(career.GetAllUnlockedRaceDiff) is not { Length: > 0 })
            return;
        preferences.SetFirstRaceData(1);
        store.SetString(OpenedPlayer, preferences.GetPlayfabID());
    }
}
