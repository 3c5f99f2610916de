namespace ZarnStudios;

public sealed partial class TitleDataManager
{
    void HearCars()
    {
        Hear(Events.Common.SaveBuyCarData, SaveBuyCarData);
        Hear(Events.Common.SaveBuyCarEngineData, SaveBuyCarEngineData);
        Hear(Events.Common.SaveUpgradeDatas, SaveUpgradeDatas);
        HearSave(Events.Common.SaveBodyColor, bodyColor, Events.Common.SavedBodyColor);
        HearSave(Events.Common.SaveRimColor, rimColor, Events.Common.SavedRimColor);
        HearSave(Events.Common.SaveDecal, decal, Events.Common.SavedDecal);
        HearSave(Events.Common.SaveRim, rim, Events.Common.SavedRim);
        HearSave(Events.Common.SaveHood, hood, Events.Common.SavedHood);
        HearSave(Events.Common.SaveSkirts, skirts, Events.Common.SavedSkirts);
        HearSave(Events.Common.SaveFB, frontBumper, Events.Common.SavedFB);
        HearSave(Events.Common.SaveRB, rearBumper, Events.Common.SavedRB);
        HearSave(Events.Common.SaveWings, wings, Events.Common.SavedWings);
        HearSave(Events.Common.SaveENG, engine, Events.Common.SavedENG);
        HearSave(Events.Common.SaveTIRE, tires, Events.Common.SavedTIRE);
        HearSave(Events.Common.SaveEXH, exhaust, Events.Common.SavedEXH);
        HearSave(Events.Common.SaveGEARBOX, gearbox, Events.Common.SavedGEARBOX);
        HearSave(Events.Common.SaveNITRO, nitro, Events.Common.SavedNITRO);
        HearSave(Events.Common.SaveNITROValue, nitroFactor, null);
        HearSave(Events.Common.SavePOWERValue, powerFactor, null);
        HearSave(Events.Common.SaveACCEValue, accelerationFactor, null);
        HearSave(Events.Common.SaveHANDLINGValue, handlingFactor, null);
    }

    void HearSave(Event<string, string, Guid, uint> asked, CloudText text, Event<string, Guid, uint>? saved) =>
        Hear(asked, async (owner, value, match, net) => await Save(text, owner, value, match, net, saved));

    /// <summary>After a failure everything stays as it was, the player's car too.</summary>
    async Task Save(CloudText text, string owner, string value, Guid match, uint net, Event<string, Guid, uint>? saved)
    {
        if (!await Keep(text.KeyOf(owner), value)) return;
        text.Value = value;
        saved?.Call(owner, match, net);
    }

    // ---- A new car ----

    public void SaveBuyCarData(string carItemID, Guid matchId, uint netID) => InTurn(async () =>
    {
        if (await Write("Looks of a new car", [.. looks.Select(look => (look.Text.KeyOf(carItemID), look.FirstItem + carItemID))]))
            await PutOn([], carItemID, matchId, netID);
    });

    public void SaveBuyCarEngineData(string carItemID, Guid matchId, uint netID) => InTurn(async () =>
    {
        if (!await Write("Levels of a new car", [.. levels.Select(level => (level.KeyOf(carItemID), "0"))])) return;
        foreach (var level in levels) level.Forget();
        TellLevels(carItemID, matchId, netID);
    });

    public void SaveUpgradeDatas(string carItemID, string factor, Guid matchId, uint netID) => InTurn(async () =>
    {
        if (!await Write("Factors of a car", [.. factors.Select(one => (one.KeyOf(carItemID), factor))])) return;
        foreach (var one in factors) one.Value = factor;
        TellUpgrades(carItemID, matchId, netID, ChosenCar);
    });

    // ---- Loading ----

    /// <summary>Puts on the player's car what he has stored for it.</summary>
    public void GetAllCustomizeData(string carItemID, Guid matchId, uint netID) => InTurn(async () =>
    {
        var stored = await Read("Looks of " + carItemID, [.. looks.Select(look => look.Text.KeyOf(carItemID))]);
        if (stored is not null) await PutOn(stored, carItemID, matchId, netID);
    });

    /// <summary>By one call, however many cars stand in the garage.</summary>
    public void GetLooksOfAll(string[] carItemIDs) => InTurn(async () =>
    {
        string[] keys = [.. carItemIDs.SelectMany(car => looks.Select(look => look.Text.KeyOf(car)))];
        if (keys.Length == 0 || await Read("Looks of all cars", keys) is not { } stored) return;
        foreach (var car in carItemIDs) await PutOn(stored, car, Guid.Empty, 0);
    });

    public void GetAllUpgradeData(string carItemID, Guid matchId, uint netID) => InTurn(async () =>
    {
        CloudText[] all = [.. levels, .. factors];
        if (await Read("Upgrades of " + carItemID, [.. all.Select(text => text.KeyOf(carItemID))]) is not { } stored) return;
        Take(stored, all, carItemID);
        TellLevels(carItemID, matchId, netID);
        TellUpgrades(carItemID, matchId, netID, ChosenCar);
    });

    /// <summary>What isn't stored is what the car was sold with.</summary>
    async Task PutOn(Dictionary<string, string> stored, string carItemID, Guid matchId, uint netID)
    {
        foreach (var look in looks)
        {
            // Written just before it is told: a save of another car may come in between.
            look.Text.Value = stored.GetValueOrDefault(look.Text.KeyOf(carItemID)) ?? look.FirstItem + carItemID;
            look.Saved.Call(carItemID, matchId, netID);
            if (CustomizationManager.Instance.Alive() is { } garage) await garage.WhenApplied();
        }
    }

    static void Take(Dictionary<string, string> stored, IEnumerable<CloudText> texts, string owner)
    {
        foreach (var text in texts)
            if (stored.TryGetValue(text.KeyOf(owner), out var value)) text.Value = value;
            else text.Forget();
    }

    static SceneObject? ChosenCar => CarManager.Instance.Alive()?.tmpCurrentCarProperties.Alive()?.SceneObject;

    static void TellLevels(string carItemID, Guid matchId, uint netID)
    {
        Events.Common.SavedENG.Call(carItemID, matchId, netID);
        Events.Common.SavedTIRE.Call(carItemID, matchId, netID);
        Events.Common.SavedEXH.Call(carItemID, matchId, netID);
        Events.Common.SavedGEARBOX.Call(carItemID, matchId, netID);
        Events.Common.SavedNITRO.Call(carItemID, matchId, netID);
    }

    /// <summary>Whoever works out a car's figures needs the car.</summary>
    static void TellUpgrades(string carItemID, Guid matchId, uint netID, SceneObject? car)
    {
        if (car) Events.Common.SavedUpgradeDatas.Call(carItemID, matchId, netID, car);
    }
}
