using Nimbo;

namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    static readonly (UpgradePart Part, Event<string, string, Guid, uint> Save, Event<string, Guid, uint> Saved)[] LevelEvents =
    [
        (UpgradePart.Engine, Events.Common.SaveENG, Events.Common.SavedENG),
        (UpgradePart.Tires, Events.Common.SaveTIRE, Events.Common.SavedTIRE),
        (UpgradePart.Exhaust, Events.Common.SaveEXH, Events.Common.SavedEXH),
        (UpgradePart.Gearbox, Events.Common.SaveGEARBOX, Events.Common.SavedGEARBOX),
        (UpgradePart.Nitro, Events.Common.SaveNITRO, Events.Common.SavedNITRO),
    ];

    void HearCars()
    {
        Hear(Events.Common.SaveBuyCarData, SaveBuyCarData);
        Hear(Events.Common.SaveBuyCarEngineData, SaveBuyCarEngineData);
        Hear(Events.Common.SaveUpgradeDatas, SaveUpgradeDatas);
        foreach (var (look, text) in looks)
            HearSave(look.Save, text, look.Saved);
        foreach (var (part, save, saved) in LevelEvents)
            HearSave(save, levels[part], saved);
        HearSave(Events.Common.SaveNITROValue, nitroFactor, null);
        HearSave(Events.Common.SavePOWERValue, powerFactor, null);
        HearSave(Events.Common.SaveACCEValue, accelerationFactor, null);
        HearSave(Events.Common.SaveHANDLINGValue, handlingFactor, null);
    }

    void HearSave(Event<string, string, Guid, uint> asked, CloudText text, Event<string, Guid, uint>? saved) =>
        Hear(asked, async (owner, value, match, net) => await Save(text, owner, value, match, net, saved));

    /// <summary>After a failure nothing changes, including the look of the player's car.</summary>
    async Task Save(CloudText text, string owner, string value, Guid match, uint net, Event<string, Guid, uint>? saved)
    {
        text.Requested = value;
        if (!await SaveChoice(value, text.KeyOf(owner)))
            return;
        var before = text.Value;
        text.Value = value;
        if (text.Requested == value)
            saved?.Call(owner, match, net);
        // If the player has switched to another car meanwhile, restore that car's value, because the garage reads it from here.
        if (CarManager.ChosenCarId is { } chosen && chosen != owner)
            text.Value = before;
    }

    // ---- A new car ----

    public void SaveBuyCarData(string carItemID, Guid matchId, uint netID) =>
        EnqueueAfter(
            Write("Looks of a new car", [.. looks.Select(one => (one.Value.KeyOf(carItemID), one.Key.FirstItemOf(carItemID)))]),
            () => ApplyLooks([], carItemID, matchId, netID)
        );

    public void SaveBuyCarEngineData(string carItemID, Guid matchId, uint netID) =>
        EnqueueAfter(Write("Levels of a new car", [.. levels.Values.Select(level => (level.KeyOf(carItemID), "0"))]), () =>
        {
            foreach (var level in levels.Values)
                level.Reset();
            RaiseLevels(carItemID, matchId, netID);
        });

    public void SaveUpgradeDatas(string carItemID, string factor, Guid matchId, uint netID) =>
        EnqueueAfter(Write("Factors of a car", [.. factors.Select(one => (one.KeyOf(carItemID), factor))]), () =>
        {
            foreach (var one in factors)
                one.Value = factor;
            RaiseUpgrades(carItemID, matchId, netID, ChosenCarOf(carItemID));
        });

    // ---- Loading ----

    /// <summary>Applies the stored looks to the player's car. Without a connection, these are the latest known ones.</summary>
    public void GetAllCustomizeData(string carItemID, Guid matchId, uint netID) =>
        Enqueue(async () =>
        {
            await writes.Run(static () => Task.CompletedTask); // Wait for pending writes. Otherwise, the car would briefly show old looks.
            string[] keys = [.. looks.Values.Select(text => text.KeyOf(carItemID))];
            var stored = await Read("Looks of " + carItemID, keys);
            if (stored is null && IsKnown(carItemID))
                stored = known;
            if (stored is not null)
                await ApplyLooks(stored, carItemID, matchId, netID);
        });

    /// <summary>Loads the looks and upgrades of all cars in the garage with a single request.</summary>
    public void GetAllOf(string[] carItemIDs) =>
        Enqueue(async () =>
        {
            string[] keys = [.. carItemIDs.SelectMany(car => looks.Values.Concat(levels.Values).Select(text => text.KeyOf(car)))];
            if (keys.Length == 0 || await Read("All cars", keys) is not { } stored)
                return;
            foreach (var car in carItemIDs)
            {
                await ApplyLooks(stored, car, Guid.Empty, 0);
                Take(stored, levels.Values, car);
                foreach (var one in CarManager.Instance.Alive()?._carPropertiesList.FindAll(one => one && one._carData.itemID == car) ?? [])
                    UpgradeManager.Apply(car, [.. UpgradePart.All.Select(LevelOf)], one.SceneObject);
            }
        });

    public void GetAllUpgradeData(string carItemID, Guid matchId, uint netID) =>
        Enqueue(async () =>
        {
            CloudText[] all = [.. levels.Values, .. factors];
            if (await Read("Upgrades of " + carItemID, [.. all.Select(text => text.KeyOf(carItemID))]) is not { } stored)
                return;
            Take(stored, all, carItemID);
            RaiseLevels(carItemID, matchId, netID);
            RaiseUpgrades(carItemID, matchId, netID, ChosenCarOf(carItemID));
        });

    /// <summary>Applies looks to a car. Any that aren't stored are reset to those that the car is sold with.</summary>
    async Task ApplyLooks(Dictionary<string, string> stored, string carItemID, Guid matchId, uint netID)
    {
        foreach (var (look, text) in looks)
        {
            // Set the value right before the event, because a save of another car may come in between.
            text.Value = stored.GetValueOrDefault(text.KeyOf(carItemID)) ?? look.FirstItemOf(carItemID);
            look.Saved.Call(carItemID, matchId, netID);
            if (CustomizationManager.Instance.Alive() is { } garage)
                await garage.WhenApplied();
        }
    }

    static void Take(Dictionary<string, string> stored, IEnumerable<CloudText> texts, string owner)
    {
        foreach (var text in texts)
            if (stored.TryGetValue(text.KeyOf(owner), out var value))
                text.Value = value;
            else
                text.Reset();
    }

    /// <summary>Returns null if the player has switched to another car, which has its own values.</summary>
    static SceneObject? ChosenCarOf(string carItemID) =>
        CarManager.ChosenCarId == carItemID ? CarManager.Instance!.tmpCurrentCarProperties!.SceneObject : null;

    static void RaiseLevels(string carItemID, Guid matchId, uint netID)
    {
        foreach (var (_, _, saved) in LevelEvents)
            saved.Call(carItemID, matchId, netID);
    }

    /// <summary>Doesn't raise the event without a car, because listeners need one to calculate its performance.</summary>
    static void RaiseUpgrades(string carItemID, Guid matchId, uint netID, SceneObject? car)
    {
        if (car)
            Events.Common.SavedUpgradeDatas.Call(carItemID, matchId, netID, car);
    }
}
