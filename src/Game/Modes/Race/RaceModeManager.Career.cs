using Nimbo;

namespace ZarnStudios;

/// <summary>What a new player finds open.</summary>
public sealed partial class RaceModeManager
{
    const string FirstRace = "0",
        FirstStory = "1",
        EasyStory = "e",
        FirstLevel = "0";

    /// <summary>The player for whom it was last done here: another one may sign in on the same device.</summary>
    const string OpenedPlayer = "CareerOpenedPlayer";

    /// <summary>Only what isn't stored yet: on a new device the player has his progress already.</summary>
    async void OpenCareer()
    {
        var store = Game.Current.Preferences;
        if (
            PrefManager._Instance.Alive() is not { } preferences
            || preferences.GetFirstRaceData() != 0 && store.GetString(OpenedPlayer) == preferences.GetPlayfabID()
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
