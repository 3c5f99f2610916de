namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    const string UNLOCKEDRACE = "nlckdrce", UNLOCKEDSTORY = "nlckdstory", UNLOCKEDPARK = "nlckdpark";

    public async void SaveUnLockedRace(string raceID) => await Write("Unlocked race", (UNLOCKEDRACE + raceID, "unlocked"));
    /// <summary>The hardest difficulty that is open: "e", "m" or "h". Nothing that is open is ever closed.</summary>
    public void SaveUnLockedStory(string storyID, string diff) => InTurn(async () =>
    {
        var key = UNLOCKEDSTORY + storyID;
        if (await Read("Unlocked story", key) is { } stored
            && StoryLocks.CountOpen(stored.GetValueOrDefault(key)) < StoryLocks.CountOpen(diff))
            await Write("Unlocked story", (key, diff));
    });
    /// <summary>The furthest level that is open.</summary>
    public async void SaveUnLockedPark(string id) => await Write("Unlocked parking level", (UNLOCKEDPARK, id));

    /// <summary>"0_unlocked" for race 0; null after a failure.</summary>
    public void GetAllUnlockedRaceDiff(Action<string[]?>? onComplete) => InTurn(() => TellUnlocked(UNLOCKEDRACE, onComplete));
    /// <summary>"1_e" for story 1 at its easiest; null after a failure.</summary>
    public void GetAllUnlockedStoryDiff(Action<string[]?>? onComplete) => InTurn(() => TellUnlocked(UNLOCKEDSTORY, onComplete));

    async Task TellUnlocked(string prefix, Action<string[]?>? onComplete)
    {
        var stored = await Read("Career");
        onComplete?.Invoke(stored is null ? null : [.. stored.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .Select(entry => $"{entry.Key[prefix.Length..]}_{entry.Value}")]);
    }

    /// <summary>Empty when there is none; null after a failure.</summary>
    public void GetUnlockedPark(Action<string?>? onComplete) => InTurn(async () =>
    {
        var stored = await Read("Career", UNLOCKEDPARK);
        onComplete?.Invoke(stored is null ? null : stored.GetValueOrDefault(UNLOCKEDPARK) ?? "");
    });

    public void SaveCurrentCar(string carItemID) => InTurn(async () =>
    {
        if (!await Write("Current car", (car.KeyOf(""), carItemID))) return;
        car.Value = carItemID;
        Events.Common.SavedCurrentCar.Call();
    });

    /// <summary>The car that the player had saved as his current one; null without one, and after a failure.</summary>
    public async Task<string?> ReadCurrentCar() => (await Read("Current car", car.KeyOf("")))?.GetValueOrDefault(car.KeyOf(""));

    /// <summary>What the player has stored so far; null after a failure.</summary>
    public async Task<IReadOnlyCollection<string>?> ReadStoredKeys() => (await Read("Cloud data"))?.Keys;

    /// <summary>Another player's car; null when he has none, and after a failure.</summary>
    public async Task<string?> GetCurrentCar(string targetPlayFabId, Action<string?>? onResult = null)
    {
        var found = (await RunScript("getCurrentCar", ("playFabId", targetPlayFabId)))?.GetValueOrDefault("color");
        onResult?.Invoke(found);
        return found;
    }

    /// <summary>The best of all players, in whole seconds; "0" without one.</summary>
    public async void GetStoryTime(Action<string>? onResult) =>
        onResult?.Invoke((await RunScript("GetBestPlayer"))?.GetValueOrDefault("BestTime") ?? "0");

    public async void SendStoryTime(int seconds) => await RunScript("SubmitTime", ("sttm", seconds));
}
