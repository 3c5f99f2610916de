using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    const string UNLOCKEDRACE = "nlckdrce";
    const string UNLOCKEDSTORY = "nlckdstory";
    const string UNLOCKEDPARK = "nlckdpark";

    // Unlocked content is sent to the service together with the earnings of a drive. It's never locked again.

    public void SaveUnLockedRace(string raceID) => Earnings.Open(UNLOCKEDRACE + raceID, "unlocked");

    /// <param name="diff">Hardest unlocked difficulty: "e", "m" or "h".</param>
    public void SaveUnLockedStory(string storyID, string diff) => Earnings.Open(UNLOCKEDSTORY + storyID, diff);

    /// <param name="id">Highest unlocked stage.</param>
    public void SaveUnLockedPark(string id) => Earnings.Open(UNLOCKEDPARK, id);

    static NimboEarningsModule Earnings => NimboModule.Get<NimboEarningsModule>();

    /// <summary>Includes unlocked content that hasn't been sent to the service yet. Returns null after a failure.</summary>
    async Task<Dictionary<string, string>?> ReadCareer(params string[] keys)
    {
        OpenedStage[] known = [.. Earnings.PendingStages]; // Some may be sent during the read.
        if (await Read("Career", keys) is not { } stored)
            return null;
        foreach (var stage in known.Concat(Earnings.PendingStages))
            if (stage.IsBeyond(stored.GetValueOrDefault(stage.Key)))
                stored[stage.Key] = stage.Value;
        return stored;
    }

    /// <summary>Passes texts like "0_unlocked" for race 0, or null after a failure.</summary>
    public void GetAllUnlockedRaceDiff(Action<string[]?>? onComplete) => Enqueue(() => RaiseUnlocked(UNLOCKEDRACE, onComplete));

    /// <summary>Passes texts like "1_e" for mission 1 on easy, or null after a failure.</summary>
    public void GetAllUnlockedStoryDiff(Action<string[]?>? onComplete) => Enqueue(() => RaiseUnlocked(UNLOCKEDSTORY, onComplete));

    async Task RaiseUnlocked(string prefix, Action<string[]?>? onComplete)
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

    /// <summary>Passes the highest unlocked parking stage, an empty text if there is none, or null after a failure.</summary>
    public void GetUnlockedPark(Action<string?>? onComplete) =>
        Enqueue(async () =>
        {
            var stored = await ReadCareer(UNLOCKEDPARK);
            onComplete?.Invoke(stored is null ? null : stored.GetValueOrDefault(UNLOCKEDPARK) ?? "");
        });

    public void SaveCurrentCar(string carItemID) => EnqueueAfter(Write("Current car", (car.KeyOf(""), carItemID)), () =>
        {
            car.Value = carItemID;
            Events.Common.SavedCurrentCar.Call();
        });

    /// <summary>Returns the car that was saved as the player's current one, or null if there is none, or after a failure.</summary>
    public async Task<string?> ReadCurrentCar() => (await Read("Current car", car.KeyOf("")))?.GetValueOrDefault(car.KeyOf(""));

    /// <summary>Returns the keys of everything that the player has stored, or null after a failure.</summary>
    public async Task<IReadOnlyCollection<string>?> ReadStoredKeys() => (await Read("Cloud data"))?.Keys;

    /// <summary>Returns another player's current car, an empty text if there is none, or null after a failure.</summary>
    public async Task<string?> GetCurrentCar(string targetPlayFabId, Action<string?>? onResult = null)
    {
        var answer = await RunScript("getCurrentCar", ("playFabId", targetPlayFabId));
        var found = answer is null ? null : answer.GetValueOrDefault("color") ?? "";
        onResult?.Invoke(found);
        return found;
    }

    /// <summary>Passes the best time of all players in whole seconds, or "0" if there is none or the request has failed.</summary>
    public async void GetStoryTime(Action<string>? onResult) =>
        onResult?.Invoke((await RunScript("GetBestPlayer"))?.GetValueOrDefault("BestTime") ?? "0");

    public async void SendStoryTime(int seconds) => await RunScript("SubmitTime", ("sttm", seconds));
}
