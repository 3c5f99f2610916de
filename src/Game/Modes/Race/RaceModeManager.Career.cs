using Nimbo;

namespace ZarnStudios;

/// <summary>What a new player finds open.</summary>
public sealed partial class RaceModeManager
{
    const string FirstRace = "0", FirstStory = "1", EasyStory = "e", FirstLevel = "0";

    /// <summary>Only what isn't stored yet: on a new device the player has his progress already.</summary>
    async void OpenCareer()
    {
        if (PrefManager._Instance is not { IsDestroyed: false } preferences || preferences.GetFirstRaceData() != 0
            || TitleDataManager.Instance is not { IsDestroyed: false } career) return;
        if (await this.Ask<string[]?>(career.GetAllUnlockedRaceDiff) is not { } races
            || await this.Ask<string[]?>(career.GetAllUnlockedStoryDiff) is not { } stories) return;
        if (races.Length == 0) career.SaveUnLockedRace(FirstRace);
        if (stories.Length == 0) career.SaveUnLockedStory(FirstStory, EasyStory);
        if (await this.Ask<string?>(career.GetUnlockedPark) is null) career.SaveUnLockedPark(FirstLevel);
        if (await this.Ask<string[]?>(career.GetAllUnlockedRaceDiff) is { Length: > 0 }) preferences.SetFirstRaceData(1);
    }
}
