using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    const string UNLOCKEDRACE = "nlckdrce",
        UNLOCKEDSTORY = "nlckdstory",
        UNLOCKEDPARK = "nlckdpark";

    // These go with what a drive earns. Nothing that is open is ever closed.

    public void SaveUnLockedRace(string raceID) => Earnings.Open(UNLOCKEDRACE + raceID, "unlocked");

    /// <summary>The hardest difficulty that is open: "e", "m" or "h".</summary>
    public void SaveUnLockedStory(string storyID, string diff) => Earnings.Open(UNLOCKEDSTORY + storyID, diff);

    /// <summary>The furthest level that is open.</summary>
    public void SaveUnLockedPark(string id) => Earnings.Open(UNLOCKEDPARK, id);

    static NimboEarningsModule Earnings => NimboModule.Get<NimboEarningsModule>();

    /// <summary>With what the service will hear of as soon as the line is back. Null after a failure.</summary>
    async Task<Dictionary<string, string>?> ReadCareer(params string[] keys)
    {
        OpenedStage[] known = [.. Earnings.StillToOpen]; // The service may take it while this reads.
        if (await Read("Career", keys) is not { } stored)
            return null;
        foreach (var stage in known.Concat(Earnings.StillToOpen))
            if (stage.IsFurtherThan(stored.GetValueOrDefault(stage.Key)))
                stored[stage.Key] = stage.Value;
        return stored;
    }

    /// <summary>"0_unlocked" for race 0; null after a failure.</summary>
    public void GetAllUnlockedRaceDiff(Action<string[]?>? onComplete) => InTurn(() => TellUnlocked(UNLOCKEDRACE, onComplete));

    /// <summary>"1_e" for story 1 at its easiest; null after a failure.</summary>
    public void GetAllUnlockedStoryDiff(Action<string[]?>? onComplete) => InTurn(() => TellUnlocked(UNLOCKEDSTORY, onComplete));

    async Task TellUnlocked(string prefix, Action<string[]?>? onComplete)
    {
        var stored = await ReadCareer();
        onComplete?.Invoke(
            stored is null
                ? null
                :
                [
                    .. stored
                        .Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
                        .Select(entry => $"{entry.Key[prefix.Length..]}_{entry.Value}"),
                ]
        );
    }

    /// <summary>Empty when there is none; null after a failure.</summary>
    public void GetUnlockedPark(Action<string?>? onComplete) =>
        InTurn(async () =>
        {
            var stored = await ReadCareer(UNLOCKEDPARK);
            onComplete?.Invoke(stored is null ? null : stored.GetValueOrDefault(UNLOCKEDPARK) ?? "");
        });

    public void SaveCurrentCar(string carItemID) =>
        InTurn(async () =>
        {
            if (!await Write("Current car", (car.KeyOf(""), carItemID)))
                return;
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
